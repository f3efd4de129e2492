import { shareMessageToWeChat } from '@/im_common/media/shareMessageToWeChat'
import type { Message } from '@/platform/im_engine/records'
import { nav } from '@/platform/navigation'
import { Helper } from '@/x_app_design/overlay/Helper'
import { StrRes } from '@/x_app_design/strings/StrRes'
import type { ChatLogic } from '../ChatLogic'

/** Sends a copy of a message to the people and groups that the user chooses, after the words that go with it. */
export async function forwardMessage({ inputLogic }: ChatLogic, message: Message) {
  const choice = await nav.to('/chat/forward_select', { canShareToWeChat: true })
  if (choice?.weChatShare) return shareMessageToWeChat(message)
  if (!choice?.checkedList.length) return
  const { checkedList, customEx } = choice
  const sends = checkedList.flatMap((target) => [
    customEx ? inputLogic.sendForwardRemarkMsg(customEx, target) : true,
    inputLogic.sendForwardMsg(message, target),
  ])
  const haveArrived = await Promise.all(sends)
  Helper.toast(haveArrived.every(Boolean) ? '转发成功' : StrRes.sendFailed)
}
