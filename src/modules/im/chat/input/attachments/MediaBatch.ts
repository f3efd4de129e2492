import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import { Helper } from '@/x_app_design/overlay/Helper'
import type { ChatLogic } from '../../ChatLogic'
import { createMedia, shrinkMedia } from './createMedia'

interface Draft {
  file: File
  message: Message
}

/**
 * Pictures and videos that were picked together. Each stands in the chat at once; they are made smaller behind it, one
 * after the other, and arrive in their order.
 */
export class MediaBatch {
  /** Those that have yet to be sent, of all chats: who leaves a chat finds them when he comes back. */
  private static readonly waiting = new Set<MediaBatch>()
  private drafts: Draft[] = []

  constructor(
    private chat: ChatLogic,
    private readonly isOriginal: boolean,
  ) {}

  /** The chat was opened anew. */
  static showAgain(chat: ChatLogic) {
    for (const batch of MediaBatch.waiting) batch.moveTo(chat)
  }

  async send(files: File[]) {
    MediaBatch.waiting.add(this)
    try {
      // All are read at once: a picture behind a video has its place as soon as the video has.
      for (const creation of files.map(create)) {
        const draft = await creation
        if (!draft) continue
        this.drafts.push(draft)
        this.chat.messageLogic.showUnsent(draft.message)
      }
      for (const draft of [...this.drafts]) await this.handOn(draft)
    } finally {
      MediaBatch.waiting.delete(this)
    }
  }

  private async handOn(draft: Draft) {
    const { file, message } = draft
    const { clientMsgID } = message
    const changes = await shrinkMedia(file, message, this.isOriginal)
    this.drafts = this.drafts.filter((other) => other !== draft)
    const { chat } = this
    // Deleted meanwhile, or somebody else has signed in.
    if (!chat.messageList.has(clientMsgID) || message.sendID !== imEngine.userID) return
    chat.messageList.patch(clientMsgID, changes)
    const sent = chat.sendMessageInternal({ ...message, ...changes }, { addToUI: false })
    // The engine keeps the order of pictures; a video lets others pass while it uploads.
    if (message.videoElem) await sent
  }

  private moveTo(chat: ChatLogic) {
    if (chat.conversationInfo.conversationID !== this.chat.conversationInfo.conversationID) return
    this.chat = chat
    for (const { message } of this.drafts) chat.messageLogic.showUnsent(message)
  }
}

async function create(file: File): Promise<Draft | undefined> {
  try {
    return { file, message: await createMedia(file) }
  } catch (error) {
    console.warn('Reading a picture or video:', error)
    Helper.toast('操作失败，请重试')
  }
}
