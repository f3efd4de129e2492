import { computed, observable, observableRef, runInAction } from 'mobx'
import { type ImEvents, imEngine } from '@/platform/im_engine'
import { JoinSource } from '@/platform/im_engine/codes'
import type { GroupInfo, GroupMembersInfo } from '@/platform/im_engine/records'
import { fill } from '@/x_app_design/strings/fill'
import { StrRes } from '@/x_app_design/strings/StrRes'

/** A person as a member of a group, and what the user may do with him there. */
export class GroupMemberProfile {
  /** null until it is known, as the next ones. */
  @observableRef accessor groupInfo: GroupInfo | null = null
  @observableRef accessor memberInfo: GroupMembersInfo | null = null
  @observableRef private accessor ownInfo: GroupMembersInfo | null = null
  @observable private accessor inviterNickname: string | null = null

  constructor(
    readonly groupID: string,
    readonly userID: string,
  ) {}

  /** Members may add each other as friends. */
  get memberFriendingAllowed() {
    return this.groupInfo?.applyMemberFriend === 1
  }

  /** Members may look at each other's profiles. */
  get memberInfoOpen() {
    return this.groupInfo?.lookMemberInfo === 0
  }

  get memberMuted() {
    return this.memberInfo !== null && this.memberInfo.muteEndTime > 0
  }

  /** The user may mute him and put him on the group's blacklist. */
  @computed get canManageMember() {
    const { ownInfo, memberInfo } = this
    return ownInfo !== null && memberInfo !== null && ownInfo.roleLevel > memberInfo.roleLevel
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
    const on = <E extends 'groupInfoChanged' | 'groupMemberInfoChanged' | 'groupMemberDeleted'>(
      event: E,
      handle: (info: ImEvents[E]) => void,
    ) => {
      const ofThisGroup = (info: ImEvents[E]) => {
        if (info.groupID === this.groupID) handle(info)
      }
      imEngine.on(event, ofThisGroup, signal)
    }
    on('groupInfoChanged', (group) => {
      this.groupInfo = group
    })
    on('groupMemberInfoChanged', (member) => this.show(member))
    on('groupMemberDeleted', ({ userID }) => {
      if (userID === this.userID) this.memberInfo = null
    })
  }

  async load() {
    const { groupID, userID } = this
    const [[group], members] = await Promise.all([
      imEngine.getGroupsInfo([groupID]),
      imEngine.getGroupMembersInfo({ groupID, userIDList: [...new Set([userID, imEngine.userID])] }),
    ])
    runInAction(() => {
      this.groupInfo = group ?? null
      for (const member of members) this.show(member)
    })
    const { joinSource, inviterUserID = '' } = this.memberInfo ?? {}
    if (joinSource !== JoinSource.invited || !inviterUserID || inviterUserID === userID) return
    const [inviter] = await imEngine.getGroupMembersInfo({ groupID, userIDList: [inviterUserID] })
    this.inviterNickname = inviter?.nickname ?? ''
  }

  private show(member: GroupMembersInfo) {
    if (member.userID === this.userID) this.memberInfo = member
    if (member.userID === imEngine.userID) this.ownInfo = member
  }

  /** 0 seconds lift the mute. */
  mute(seconds: number) {
    const { groupID, userID } = this
    return imEngine.changeGroupMemberMute({ groupID, userID, seconds })
  }
}
