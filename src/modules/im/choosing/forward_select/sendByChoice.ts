import { toast } from '@/design/overlay/feedback'
import { StrRes } from '@/design/strings/StrRes'
import { sendToChosen } from '@/modules/im/messages/sendToChosen'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'

/** Has the user choose chats, sends each of them what `create` makes, and says whether it has arrived. */
export async function sendByChoice(create: () => Promise<Message>) {
  const choice = await nav.to('/chat/forward_select', {})
  if (!choice?.checkedList.length) return
  const results = await sendToChosen(choice, create)
  toast(results.every(Boolean) ? StrRes.sendSuccessfully : StrRes.sendFailed)
}
