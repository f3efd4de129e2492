/*
 * Holds the managers of one group and lets the owner take the role away from administrators. The
 * list is loaded once the page starts and renewed when the engine reports a change that concerns
 * it. Removing goes through setAdmin and leaves the list alone, so a new state reaches the page
 * through those renewals.
 */
import { computed } from 'mobx'
import { askToConfirm } from '@/design/dialog/askToConfirm'
import { toast } from '@/design/overlay/feedback'
import { showRing } from '@/design/overlay/showRing'
import { whileLoading } from '@/design/overlay/whileLoading'
import { Loaded } from '@/design/refresh/Loaded'
import { closeWithout } from '@/modules/im/records/groups/closeWithout'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import { Role } from '@/platform/im_engine/codes'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import { OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { setAdmin } from './setAdmin'

/**
 * Counts administrators alone; the owner, though listed with them, takes no place.
 */
const MAX_ADMINS = 10

/** The owner of a group and its administrators. The owner appoints them here. */
export class GroupManageMemberController implements Lifecycle {
  readonly groupID: string
  /**
   * Must stand above `members`, whose initializer reads the page's signal at once. The groupID is
   * needed later, when the loader runs.
   */
  private readonly page = find(OpenPage)
  readonly members = new Loaded(() => imEngine.getGroupManagers(this.groupID), this.page.signal)

  constructor({ groupID }: RouteArgs<'/group_manage_member'>) {
    this.groupID = groupID
  }

  onInit() {
    closeWithout('isOwner', groupProfileOf(this.groupID))
    for (const change of ['groupMemberInfoChanged', 'groupMemberDeleted'] as const) {
      imEngine.on(change, (member) => this.concerns(member) && this.members.renew(), this.page.signal)
    }
    void this.members.reload()
  }

  /**
   * False until the list is here, so the page offers nothing too early. With the owner and 9
   * administrators, 9 < 10 allows another; with 10 it doesn't.
   */
  @computed get canAddAdmin(): boolean {
    const admins = this.members.value?.filter(({ roleLevel }) => roleLevel === Role.admin)
    return admins !== undefined && admins.length < MAX_ADMINS
  }

  async removeAdmin(member: GroupMembersInfo) {
    const question = { title: '移除管理员', message: '确认移除该管理员权限吗？', confirmText: '移除' }
    if (!(await askToConfirm(question))) return
    // If this fails, the error leaves the method and the success message below is never shown.
    await whileLoading(() => setAdmin(member, false), { look: showRing })
    toast('已移除管理员')
  }

  /** Whether a change of a member matters to this page. In a large group, most changes don't. */
  private concerns({ groupID, userID, roleLevel }: GroupMembersInfo) {
    // Somebody who has just lost the role arrives as an ordinary member, so only their place in
    // the list shows that they matter. A new administrator isn't listed yet and is caught by the
    // role instead.
    const isListed = this.members.value?.some((member) => member.userID === userID)
    return groupID === this.groupID && (isListed || roleLevel > Role.member)
  }
}
