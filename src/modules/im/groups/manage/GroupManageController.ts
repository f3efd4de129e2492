import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { closeWithout } from '@/modules/im/records/groups/closeWithout'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import { GroupStatus } from '@/platform/im_engine/codes'
import { nav, OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

/** The settings that a group's owner and administrators make for all members. */
export class GroupManageController implements Lifecycle {
  readonly group: GroupProfile
  private readonly page = find(OpenPage)

  constructor({ groupID }: RouteArgs<'/group_manage'>) {
    this.group = groupProfileOf(groupID)
  }

  onInit() {
    closeWithout('isOwnerOrAdmin', this.group)
    this.page.onAnswer('/group_member_list', ([heir]) => heir && this.transferTo(heir.userID))
  }

  get isMute() {
    return this.group.groupInfo?.status === GroupStatus.muted
  }

  /** Whether members may add each other as friends. */
  get isApplyMemberFriend() {
    return this.group.groupInfo?.applyMemberFriend === 1
  }

  async muteAll(mute: boolean) {
    const { groupID } = this.group
    await whileLoading(() => imEngine.changeGroupMute({ groupID, mute }), { look: showRing })
    toast(mute ? '已全体禁言' : '已取消全体禁言')
  }

  async applyMemberFriend(isAllowed: boolean) {
    const { groupID } = this.group
    const applyMemberFriend = isAllowed ? 1 : 0
    await whileLoading(() => imEngine.setGroupInfo({ groupID, applyMemberFriend }), { look: showRing })
    toast(isAllowed ? '成员互加好友开启' : '成员互加好友关闭')
  }

  /** Opens the list of members to choose the new owner. That list also asks for confirmation. */
  transferGroupOwnerRight() {
    void nav.to('/group_member_list', { groupID: this.group.groupID, opType: 'transferRight' })
  }

  /** Makes a member the new owner. The page closes, because its user is an ordinary member from then on. */
  private transferTo(userID: string) {
    const { groupID } = this.group
    return whileLoading(() => imEngine.transferGroupOwner({ groupID, userID }), { look: showRing })
  }
}
