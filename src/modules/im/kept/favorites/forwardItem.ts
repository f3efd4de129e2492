import { sendToChosen } from '@/core/messaging/sendToChosen'
import { toast } from '@/design/overlay/feedback'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import type { FavoriteItem } from './FavoriteItem'

/** Sends a kept message to people and groups that the user chooses. */
export async function forwardItem({ message }: FavoriteItem, { isFeatured = false } = {}) {
  if (!message) return toast(`该${isFeatured ? '消息' : '收藏'}暂不支持转发`)
  const choice = await nav.to('/chat/forward_select', {})
  if (!choice) return
  const results = await sendToChosen(choice, () => imEngine.createForwardMessage(message))
  toast(results.some(Boolean) ? '转发成功' : '转发失败')
}
