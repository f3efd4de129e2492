import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import { Helper } from '@/x_app_design/overlay/Helper'
import { StrRes } from '@/x_app_design/strings/StrRes'
import { sendToChosen } from '../../forward_select/sendToChosen'
import type { UserProfile } from '../UserProfile'

/** Has the user choose chats, and sends a person's contact card to each, after the words that go with it. */
export async function recommend({ userID, nickname, faceURL }: UserProfile) {
  const choice = await nav.to('/chat/forward_select', {})
  if (!choice?.checkedList.length) return
  // Under the name that everybody knows: the remark is the user's own business.
  const results = await sendToChosen(choice, () => imEngine.createCardMessage({ userID, nickname, faceURL }))
  Helper.toast(results.every(Boolean) ? StrRes.sendSuccessfully : StrRes.sendFailed)
}
