import { computed, observableRef } from 'mobx'
import type { GroupProfile } from '@/modules/im/records/groups/GroupProfile'
import { groupProfileOf } from '@/modules/im/records/groups/groupProfileOf'
import { imEngine } from '@/platform/im_engine'
import { GroupStatus, Role } from '@/platform/im_engine/codes'
import type { GroupMembersInfo } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'

/** What an open chat knows of its group. In a single chat it stays empty. */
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

  /** A group that the user is no longer in: nothing can be sent. */
  get isInvalidGroup() {
    return this.group?.isJoinedGroup === false
  }

  /** Why the user may not write here; empty when he may. */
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

  /** Asks for what isn't known yet. Without a link that is tried again after the next sync. */
  catchUp() {
    if (!this.group || this.ownerAndAdmin.length > 0) return
    this.load(this.group).catch((error) => console.warn('Asking for the group of a chat:', error))
  }

  private async load(group: GroupProfile) {
    await group.load()
    const { groupID, isJoinedGroup, myGroupMembersInfo } = group
    if (myGroupMembersInfo) this.chat.people.update(myGroupMembersInfo)
    if (isJoinedGroup) this.ownerAndAdmin = await imEngine.getGroupMemberOwnerAndAdmin(groupID)
  }

  /** Somebody of the group has another name, face or role. */
  updateMember(member: GroupMembersInfo) {
    this.chat.people.update(member)
    const others = this.ownerAndAdmin.filter(({ userID }) => userID !== member.userID)
    this.ownerAndAdmin = member.roleLevel === Role.member ? others : [...others, member]
  }
}
