import { toast } from '@/design/overlay/feedback'
import { imTexts } from '@/design/strings/imTexts'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import type { ChatController } from '../ChatController'
import { shareMessageToWeChat } from './shareMessageToWeChat'

/**
 * Sends copies of messages, in their order, to the people and groups that the user chooses. A text that the user adds
 * goes first. Answers whether the messages are being sent.
 */
export async function forwardMessages(chat: ChatController, messages: Message[]): Promise<boolean> {
  const choice = await nav.to('/chat/forward_select', { canShareToWeChat: true })
  if (choice?.weChatShare) return shareToWeChat(chat, messages)
  if (!choice?.checkedList.length) return false
  const { checkedList, customEx } = choice
  const { inputController } = chat
  const sends = checkedList.flatMap((target) => [
    ...(customEx ? [inputController.sendForwardRemarkMsg(customEx, target)] : []),
    ...messages.map((message) => inputController.sendForwardMsg(message, target)),
  ])
  // Some kinds of messages can't be copied, so a single one may fail.
  void Promise.allSettled(sends).then((results) => {
    const haveAllArrived = results.every((result) => result.status === 'fulfilled' && result.value)
    toast(haveAllArrived ? '转发成功' : imTexts.sendFailed)
  })
  return true
}

function shareToWeChat({ sending }: ChatController, [message, ...others]: Message[]): boolean {
  if (others.length > 0) toast('转发到微信只支持一条消息转发')
  else if (message) void sending.whenSent(message).then((sent) => sent && shareMessageToWeChat(sent))
  return others.length === 0
}
