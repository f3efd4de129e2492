/*
 * Takes the picture address out of a message, turns down a full list or a picture already kept,
 * and leaves the adding to OwnStickers, with a toast for each outcome.
 */
import { toast } from '@/design/overlay/feedback'
import type { Message } from '@/platform/im_engine/records'
import { find } from '@/platform/registry'
import { OwnStickers } from './OwnStickers'

export const FULL = '收藏已满，最多100个'

/** Adds the sticker of a message to the user's own stickers. */
export async function keepSticker({ clientMsgID, faceElem }: Message) {
  const stickers = find(OwnStickers)
  const url = faceElem?.data ?? ''
  // Both checks below count a missing list as empty, so they wait for it.
  await stickers.settled()
  if (stickers.isFull) return toast(FULL)
  if (stickers.has(url)) return toast('该表情已在收藏列表中')
  const isAdded = await stickers.add({
    stickerId: clientMsgID,
    packId: 'custom',
    name: `sticker_${Date.now()}`,
    thumbnailUrl: url,
    originalUrl: url,
    localPath: null,
    builtinIndex: null,
    remoteData: url,
    width: 0,
    height: 0,
  })
  toast(isAdded ? '已添加到表情收藏' : '添加失败')
}
