/*
 * Draws the settings of one group as switches and links and hands what the user does to the
 * GroupManageController, which is made from the route's arguments. The view keeps no state of its
 * own: as an observer it draws again when the group's data in the controller change. The rows for
 * administrators, blacklist and transfer and the button in the footer are shown only to the owner.
 */
import { observer } from 'mobx-react-lite'
import { GradientButton } from '@/design/button/GradientButton'
import { PageFrame } from '@/design/page/PageFrame'
import { imTexts } from '@/design/strings/imTexts'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { quitGroup } from '../quitGroup'
import { SetupRow, SwitchRow } from '../views/SetupRow'
import { SetupSection } from '../views/SetupSection'
import { GroupManageController } from './GroupManageController'

const GroupManagePage = observer(function GroupManagePage() {
  const manage = useController(GroupManageController)
  const { group, isMute } = manage
  const { groupID, isOwner } = group
  // For an administrator who isn't the owner this is `false`, so the frame gets no button for its
  // footer.
  const dismiss = isOwner && (
    <GradientButton background="var(--color-error)" onPress={() => quitGroup(group)}>
      解散群组
    </GradientButton>
  )
  return (
    <PageFrame title="群设置" padding={[4, 10, 20, 10]} footer={dismiss}>
      <SetupSection>
        <SwitchRow
          title={isMute ? imTexts.unmute : imTexts.mutedAll}
          on={isMute}
          onChange={(on) => manage.muteAll(on)}
        />
        <SwitchRow
          title="成员互加好友"
          on={manage.isApplyMemberFriend}
          onChange={(on) => manage.applyMemberFriend(on)}
        />
        {isOwner && (
          <>
            <SetupRow title="群管理员" onPress={() => nav.to('/group_manage_member', { groupID })} />
            <SetupRow title="群黑名单" onPress={() => nav.to('/group_blacklist', { groupID })} />
            <SetupRow
              title={imTexts.transferGroupOwnerRight}
              onPress={() => manage.transferGroupOwnerRight()}
            />
          </>
        )}
      </SetupSection>
    </PageFrame>
  )
})

export default definePage<'/group_manage'>({
  bind: (args) => lazyPut(GroupManageController, () => new GroupManageController(args)),
  view: GroupManagePage,
})
