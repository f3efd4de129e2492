/*
 * Makes a face message of a sticker and sends it, unless the chat's mute text forbids writing,
 * which is then shown instead.
 */
import type { StickerItem } from '@/api/records/StickerItem'
import { toast } from '@/design/overlay/feedback'
import { imEngine } from '@/platform/im_engine'
import type { ChatController } from '../ChatController'

/** Sends one of the user's own stickers into an open chat. */
export async function sendSticker(chat: ChatController, { builtinIndex, remoteData }: StickerItem) {
  const { muteText } = chat.groupController
  if (muteText) return toast(muteText)
  // Index 0 is built in too, so testing for truthiness would lose it.
  const isBuiltin = builtinIndex !== null && builtinIndex >= 0
  if (!isBuiltin && !remoteData) return
  const face = isBuiltin ? { index: builtinIndex, data: '' } : { index: -1, data: remoteData! }
  await chat.sendMessage(await imEngine.createFaceMessage(face))
}
