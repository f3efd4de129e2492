import { computed, observable, observableRef } from 'mobx'
import { fill } from '@/design/strings/fill'
import { StrRes } from '@/design/strings/StrRes'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import { JoinSource } from '@/platform/im_engine/codes'
import type { GroupMembersInfo } from '@/platform/im_engine/records'

/** A person as the member of a group, and what the user can do with him there. */
export class GroupMemberProfile {
  /** null until it has been loaded, like `inviterNickname`. */
  @observableRef accessor memberInfo: GroupMembersInfo | null = null
  @observable private accessor inviterNickname: string | null = null
  private readonly group: GroupProfile

  constructor(
    readonly groupID: string,
    readonly userID: string,
  ) {
    this.group = groupProfileOf(groupID)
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

  /** Whether the user may mute the member and put him on the group's blacklist. */
  @computed get canManageMember() {
    const { group, memberInfo } = this
    return group.roleLevel !== null && memberInfo !== null && group.roleLevel > memberInfo.roleLevel
  }

  @computed get joinMethodText(): string {
    switch (this.memberInfo?.joinSource) {
      case JoinSource.invited:
        return this.inviterNickname === null ? '' : fill(StrRes.byInviteJoinGroup, this.inviterNickname)
      case JoinSource.searched:
        return StrRes.byIDJoinGroup
      case JoinSource.code:
        return StrRes.byQrcodeJoinGroup
      default:
        return ''
    }
  }

  follow(signal: AbortSignal) {
    const isHe = ({ groupID, userID }: GroupMembersInfo) => groupID === this.groupID && userID === this.userID
    imEngine.on(
      'groupMemberInfoChanged',
      (member) => {
        if (isHe(member)) this.memberInfo = member
      },
      signal,
    )
    imEngine.on(
      'groupMemberDeleted',
      (member) => {
        if (isHe(member)) this.memberInfo = null
      },
      signal,
    )
  }

  async load() {
    const { groupID, userID } = this
    const [member] = await imEngine.getGroupMembersInfo({ groupID, userIDList: [userID] })
    this.memberInfo = member ?? null
    if (member?.joinSource !== JoinSource.invited) return
    const { inviterUserID } = member
    if (!inviterUserID || inviterUserID === userID) return
    const [inviter] = await imEngine.getGroupMembersInfo({ groupID, userIDList: [inviterUserID] })
    this.inviterNickname = inviter?.nickname ?? ''
  }

  /** Mutes the member for some seconds; 0 lets him speak again. */
  mute(seconds: number) {
    const { groupID, userID } = this
    return imEngine.changeGroupMemberMute({ groupID, userID, seconds })
  }
}
