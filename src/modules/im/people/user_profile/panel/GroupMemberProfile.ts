import { computed } from 'mobx'
import { Loaded } from '@/design/refresh/Loaded'
import { fill } from '@/design/strings/fill'
import { imTexts } from '@/design/strings/imTexts'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import { JoinSource } from '@/platform/im_engine/codes'
import type { GroupMembersInfo } from '@/platform/im_engine/records'

interface Membership {
  /** null if the person isn't in the group. */
  member: GroupMembersInfo | null
  /** null if nobody has invited them. */
  inviterNickname: string | null
}

/** A person as the member of a group, and what the user can do with them there. */
export class GroupMemberProfile {
  private readonly membership: Loaded<Membership>
  private readonly group: GroupProfile

  constructor(
    readonly groupID: string,
    readonly userID: string,
    private readonly signal: AbortSignal,
  ) {
    this.group = groupProfileOf(groupID)
    this.membership = new Loaded(() => this.read(), signal)
  }

  onInit() {
    this.follow()
    void this.membership.reload()
  }

  /** null until it has been loaded. */
  get memberInfo() {
    return this.membership.value?.member ?? null
  }

  private get inviterNickname() {
    return this.membership.value?.inviterNickname ?? null
  }

  get groupInfo() {
    return this.group.groupInfo
  }

  /** Whether members may add each other as friends. */
  get memberFriendingAllowed() {
    return this.groupInfo?.applyMemberFriend === 1
  }

  /** Whether members may look at each other's profiles. */
  get memberInfoOpen() {
    return this.groupInfo?.lookMemberInfo === 0
  }

  get memberMuted() {
    return this.memberInfo !== null && this.memberInfo.muteEndTime > 0
  }

  /** Whether the user may mute the member and put them on the group's blacklist. */
  @computed get canManageMember() {
    const { group, memberInfo } = this
    return group.roleLevel !== null && memberInfo !== null && group.roleLevel > memberInfo.roleLevel
  }

  @computed get joinMethodText(): string {
    switch (this.memberInfo?.joinSource) {
      case JoinSource.invited:
        return this.inviterNickname === null ? '' : fill(imTexts.byInviteJoinGroup, this.inviterNickname)
      case JoinSource.searched:
        return imTexts.byIDJoinGroup
      case JoinSource.code:
        return imTexts.byQrcodeJoinGroup
      default:
        return ''
    }
  }

  private follow() {
    const take = (info: GroupMembersInfo, member: GroupMembersInfo | null) => {
      if (info.groupID !== this.groupID || info.userID !== this.userID) return
      this.membership.value = { inviterNickname: null, ...this.membership.value, member }
    }
    imEngine.on('groupMemberInfoChanged', (info) => take(info, info), this.signal)
    imEngine.on('groupMemberDeleted', (info) => take(info, null), this.signal)
  }

  private async read(): Promise<Membership> {
    const member = await this.find(this.userID)
    const { joinSource, inviterUserID = '' } = member ?? {}
    const isInvited = joinSource === JoinSource.invited && inviterUserID && inviterUserID !== this.userID
    const inviter = isInvited ? await this.find(inviterUserID) : null
    return { member, inviterNickname: isInvited ? (inviter?.nickname ?? '') : null }
  }

  private async find(userID: string): Promise<GroupMembersInfo | null> {
    const [member] = await imEngine.getGroupMembersInfo({ groupID: this.groupID, userIDList: [userID] })
    return member ?? null
  }

  /** Mutes the member for some seconds; 0 lets them speak again. */
  mute(seconds: number) {
    const { groupID, userID } = this
    return imEngine.changeGroupMemberMute({ groupID, userID, seconds })
  }
}
