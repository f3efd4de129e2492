import { observable, observableRef } from 'mobx'
import { Role } from '@/platform/im_engine/codes'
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

  get memberCount() {
    return this.groupInfo?.memberCount ?? 0
  }

  get roleLevel(): number {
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

  /** Nothing can be sent any more. */
  get isInvalidGroup() {
    return this.chat.isGroupChat && !this.isInGroup
  }

  /** Why the user may not write here; empty when he may. */
  get muteText(): string {
    return ''
  }

  get isMute() {
    return this.muteText !== ''
  }
}
