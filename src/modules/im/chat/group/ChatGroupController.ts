import { computed, observableRef } from 'mobx'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import { GroupStatus, Role } from '@/platform/im_engine/codes'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'

/** What an open chat knows of its group. Empty in a single chat. */
export class ChatGroupController {
  @observableRef accessor ownerAndAdmin: GroupMembersInfo[] = []
  private readonly group: GroupProfile | null

  constructor(private readonly chat: ChatController) {
    this.group = chat.isGroupChat ? groupProfileOf(chat.conversationInfo.groupID) : null
  }

  onInit() {
    this.catchUp()
  }

  get groupInfo() {
    return this.group?.groupInfo ?? null
  }

  get memberCount() {
    return this.groupInfo?.memberCount ?? 0
  }

  get isOwner() {
    return this.group?.isOwner ?? false
  }

  get isAdmin() {
    return this.group?.isAdmin ?? false
  }

  get isAdminOrOwner() {
    return this.isOwner || this.isAdmin
  }

  /** The user is no longer in the group, so nothing can be sent. */
  get isInvalidGroup() {
    return this.group?.isJoinedGroup === false
  }

  /** Why the user can't write here; "" if they can. */
  @computed get muteText(): string {
    const { groupInfo, myGroupMembersInfo } = this.group ?? {}
    if (this.isOwner) return ''
    if (myGroupMembersInfo && myGroupMembersInfo.muteEndTime > 0) return '您已被群禁言，不可发送消息'
    if (groupInfo?.status === GroupStatus.muted && !this.isAdmin) return '已开启群禁言，不可发送消息'
    return ''
  }

  get isMute() {
    return this.muteText !== ''
  }

  /** Loads the group's data if that hasn't worked yet. Runs again after each sync. */
  catchUp() {
    if (!this.group || this.ownerAndAdmin.length > 0) return
    this.load(this.group).catch((error) => console.warn('Asking for the group of a chat:', error))
  }

  /** The user is in the group again. It may have changed while they were outside, and nobody has told this phone. */
  enter() {
    this.ownerAndAdmin = []
    this.catchUp()
  }

  private async load(group: GroupProfile) {
    await group.load()
    const { groupID, isJoinedGroup, myGroupMembersInfo } = group
    if (myGroupMembersInfo) this.chat.people.update(myGroupMembersInfo)
    if (isJoinedGroup) this.ownerAndAdmin = await imEngine.getGroupManagers(groupID)
  }

  /** A member has a new name, avatar or role. */
  updateMember(member: GroupMembersInfo) {
    this.chat.people.update(member)
    this.removeMember(member)
    if (member.roleLevel > Role.member) this.ownerAndAdmin = [...this.ownerAndAdmin, member]
  }

  removeMember(gone: GroupMembersInfo) {
    this.ownerAndAdmin = this.ownerAndAdmin.filter(({ userID }) => userID !== gone.userID)
  }
}
