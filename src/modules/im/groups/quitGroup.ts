import { CustomDialog } from '@/design/dialog/CustomDialog'
import { LoadingView } from '@/design/overlay/LoadingView'
import { StrRes } from '@/design/strings/StrRes'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import type { GroupProfile } from '../records/groups/GroupProfile'

/** Ends the group if it is the user's own, else leaves it; asks first. */
export async function quitGroup({ groupID, isOwner }: GroupProfile) {
  const title = isOwner ? StrRes.dismissGroupHint : StrRes.quitGroupHint
  if (!(await CustomDialog.show({ title }))) return
  await LoadingView.wrap(() => (isOwner ? imEngine.dismissGroup(groupID) : imEngine.quitGroup(groupID)))
  nav.backTo('/')
}
