import { tryAgainText } from '@/core/failures/tryAgainText'
import { toast } from '@/design/overlay/feedback'
import type { ChatController } from '@/modules/im/chat/ChatController'
import type { Message } from '@/platform/im_engine/records'
import { createMedia } from './createMedia'
import { isVideo, UNREADABLE_VIDEO } from './mayBeSent'

/**
 * Sends pictures and videos that were picked together, so that they arrive in their order. The engine stores each file
 * as soon as the chat shows it, and makes it smaller only while sending.
 */
export async function sendMedia(chat: ChatController, files: File[], { isOriginal = false } = {}) {
  const quality = isOriginal ? 'highest' : 'medium'
  const sends: Promise<boolean>[] = []
  let video: string | undefined
  // All files are read at the same time, so that a picture behind a video needn't wait for long.
  for (const creation of files.map(create)) {
    const message = await creation
    if (!message) continue
    sends.push(chat.sendMessage(message, { quality, behind: video }))
    if (message.videoElem) video = message.clientMsgID
  }
  await Promise.all(sends)
}

async function create(file: File): Promise<Message | undefined> {
  try {
    return await createMedia(file)
  } catch (error) {
    console.warn('Reading a picture or video:', error)
    toast(isVideo(file) ? UNREADABLE_VIDEO : tryAgainText)
  }
}
