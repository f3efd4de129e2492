import { askToConfirm } from '@/design/dialog/askToConfirm'
import { MessagingQuestion } from '@/design/dialog/MessagingQuestion'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imTexts } from '@/design/strings/imTexts'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import type { GroupProfile } from '../records/groups/GroupProfile'

/** Leaves a group, or ends it if it is the user's own. Asks first. */
export async function quitGroup({ groupID, isOwner }: GroupProfile) {
  const message = isOwner ? imTexts.dismissGroupHint : imTexts.quitGroupHint
  if (!(await askToConfirm({ look: MessagingQuestion, message }))) return
  await whileLoading(() => (isOwner ? imEngine.dismissGroup(groupID) : imEngine.quitGroup(groupID)), {
    look: showRing,
  })
  nav.backTo('/')
}
