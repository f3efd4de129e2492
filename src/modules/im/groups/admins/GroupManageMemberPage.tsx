/*
 * Shows the owner and administrators of a group, with a row above them that leads to the page for
 * adding more. That row comes and goes with the controller's canAddAdmin, while LoadedView shows a
 * skeleton until the members are there. Pressing a member opens their profile; the button in the
 * row starts the removal, which asks for confirmation first.
 */
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { PageFrame } from '@/design/page/PageFrame'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { imTexts } from '@/design/strings/imTexts'
import { Role } from '@/platform/im_engine/codes'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { MemberRow } from '../views/MemberRow'
import { SetupRow } from '../views/SetupRow'
import { GroupManageMemberController } from './GroupManageMemberController'
import styles from './GroupManageMemberPage.module.css'

/**
 * As an observer, the page redraws when canAddAdmin changes, for instance when a renewed list
 * reaches the limit of administrators.
 */
const GroupManageMemberPage = observer(function GroupManageMemberPage() {
  const controller = useController(GroupManageMemberController)
  const { groupID } = controller
  return (
    <PageFrame title={imTexts.groupAdmin} padding={0}>
      {controller.canAddAdmin && (
        <div className={styles.add}>
          <SetupRow
            title="添加管理员"
            bottomText="您可以添加管理员帮助您管理群组"
            onPress={() => nav.to('/group_manage_member_add', { groupID })}
          />
        </div>
      )}
      <LoadedView of={controller.members} waiting={<ListSkeleton rows={3} />}>
        {(members) => members.map((member) => <Manager key={member.userID} member={member} />)}
      </LoadedView>
    </PageFrame>
  )
})

/**
 * Looks up the same controller as the page, so removals act on the shared state. The remove button
 * is drawn for roles below the owner, which leaves the owner's own row without one.
 */
function Manager({ member }: { member: GroupMembersInfo }) {
  const controller = useController(GroupManageMemberController)
  const { userID, nickname, faceURL, groupID, roleLevel } = member
  return (
    <MemberRow
      member={member}
      onPress={() => nav.to('/user_profile_panel', { userID, nickname, faceURL, groupID })}
    >
      {roleLevel < Role.owner && (
        <button type="button" className={styles.remove} onClick={() => controller.removeAdmin(member)}>
          {imTexts.remove}
        </button>
      )}
    </MemberRow>
  )
}

export default definePage<'/group_manage_member'>({
  // The controller takes its groupID from the route's arguments; both components above then find
  // this one instance.
  bind: (args) => lazyPut(GroupManageMemberController, () => new GroupManageMemberController(args)),
  view: GroupManageMemberPage,
})
