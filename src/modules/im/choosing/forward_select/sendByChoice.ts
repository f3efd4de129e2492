import type { ForwardSelectArgs } from '@/core/messaging/ForwardChoice'
import { sendToChosen } from '@/core/messaging/sendToChosen'
import { toast } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'

/** Lets the user choose chats, sends a message from `create` to each, and says whether all have arrived. */
export async function sendByChoice(create: () => Promise<Message>, args: ForwardSelectArgs = {}) {
  const choice = await nav.to('/chat/forward_select', args)
  if (!choice?.checkedList.length) return
  const results = await sendToChosen(choice, create)
  toast(results.every(Boolean) ? imTexts.sendSuccessfully : imTexts.sendFailed)
}
