import { computed, observable, observableRef, runInAction } from 'mobx'
import { imEngine } from '@/platform/im_engine'
import { GroupStatus, Role } from '@/platform/im_engine/codes'
import type { GroupInfo, GroupMembersInfo } from '@/platform/im_engine/records'
import type { ChatLogic } from '../ChatLogic'

/** What an open chat knows of its group. In a single chat it stays empty. */
export class ChatGroupLogic {
  @observableRef accessor groupInfo: GroupInfo | null = null
  /** The user's own record. */
  @observableRef accessor groupMembersInfo: GroupMembersInfo | null = null
  @observableRef accessor ownerAndAdmin: GroupMembersInfo[] = []
  /** False once the user has left or was removed. */
  @observable accessor isInGroup = true

  constructor(private readonly chat: ChatLogic) {}

  onInit() {
    this.catchUp()
  }

  @computed get memberCount() {
    return this.groupInfo?.memberCount ?? 0
  }

  @computed get roleLevel(): Role {
    return this.groupMembersInfo?.roleLevel ?? Role.member
  }

  get isOwner() {
    return this.roleLevel === Role.owner
  }

  get isAdmin() {
    return this.roleLevel === Role.admin
  }

  get isAdminOrOwner() {
    return this.isOwner || this.isAdmin
  }

  /** A group that the user is no longer in: nothing can be sent. */
  @computed get isInvalidGroup() {
    return this.chat.isGroupChat && !this.isInGroup
  }

  /** Why the user may not write here; empty when he may. */
  @computed get muteText(): string {
    if (!this.chat.isGroupChat || this.isOwner) return ''
    if (this.groupMembersInfo && this.groupMembersInfo.muteEndTime > 0) return '您已被群禁言，不可发送消息'
    if (this.groupInfo?.status === GroupStatus.muted && !this.isAdmin) return '已开启群禁言，不可发送消息'
    return ''
  }

  get isMute() {
    return this.muteText !== ''
  }

  /** Asks for what isn't known yet. Without a link that is tried again after the next sync. */
  catchUp() {
    if (!this.chat.isGroupChat || this.ownerAndAdmin.length > 0) return
    this.checkJoinedGroup().catch((error) => console.warn('Asking for the group of a chat:', error))
  }

  private async checkJoinedGroup() {
    const { groupID } = this.chat.conversationInfo
    this.isInGroup = await imEngine.isJoinedGroup(groupID)
    if (!this.isInGroup) return
    await this.queryGroupInfo()
    this.ownerAndAdmin = await imEngine.getGroupMemberOwnerAndAdmin(groupID)
  }

  private async queryGroupInfo() {
    const { groupID } = this.chat.conversationInfo
    const [[group], [member]] = await Promise.all([
      imEngine.getGroupsInfo([groupID]),
      imEngine.getGroupMembersInfo({ groupID, userIDList: [imEngine.userID] }),
    ])
    runInAction(() => {
      this.groupInfo = group ?? null
      this.groupMembersInfo = member ?? null
      if (member) this.chat.messageLogic.memberInfoMap.set(member.userID, member)
    })
  }

  /** Somebody of the group has another name, face, role or mute. */
  updateMember(member: GroupMembersInfo) {
    if (member.userID === imEngine.userID) this.groupMembersInfo = member
    this.chat.messageLogic.memberInfoMap.set(member.userID, member)
    const others = this.ownerAndAdmin.filter(({ userID }) => userID !== member.userID)
    this.ownerAndAdmin = member.roleLevel === Role.member ? others : [...others, member]
  }

  /** The user has come back into the group. */
  async enter() {
    this.isInGroup = true
    await this.queryGroupInfo()
  }

  /** The user has left or was removed. */
  leave() {
    this.isInGroup = false
    this.chat.inputLogic.clearInput()
  }
}
