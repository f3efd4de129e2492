import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import { Helper } from '@/x_app_design/overlay/Helper'
import { StrRes } from '@/x_app_design/strings/StrRes'
import type { UserProfile } from '../UserProfile'

/** Has the user choose chats, and sends a person's contact card to each, after the words that go with it. */
export async function recommend({ userID, nickname, faceURL }: UserProfile) {
  const choice = await nav.to('/chat/forward_select', {})
  if (!choice?.checkedList.length) return
  const text = choice.customEx?.trim()
  const sendTo = async (target: { userID?: string; groupID?: string }) => {
    if (text) await imEngine.sendMessage({ message: await imEngine.createTextMessage(text), ...target })
    // Under the name that everybody knows: the remark is the user's own business.
    const message = await imEngine.createCardMessage({ userID, nickname, faceURL })
    await imEngine.sendMessage({ message, ...target })
  }
  const targets = choice.checkedList.flatMap(({ userID, groupID }) => {
    if (groupID) return { groupID }
    return userID ? { userID } : []
  })
  const results = await Promise.allSettled(targets.map(sendTo))
  const isDone = results.length > 0 && results.every(({ status }) => status === 'fulfilled')
  Helper.toast(isDone ? StrRes.sendSuccessfully : StrRes.sendFailed)
}
