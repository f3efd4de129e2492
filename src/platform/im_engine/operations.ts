import type {
  FriendApplicationInfo,
  GroupApplicationInfo,
  GroupInfo,
  GroupMembersInfo,
  Message,
  UserInfo,
} from './records'

/** An answer shorter than `count` is the last page. */
type Page = { offset: number; count: number }
type InGroup = { groupID: string; userID: string }
type ManyInGroup = { groupID: string; userIDList: string[] }
/** No results: all. Newest first. */
export type Applications = Page & { handleResults: (0 | 1 | -1)[] }

/**
 * What a phone shows of a message while the application is closed, for servers that push notifications. `ex` says what
 * a tap opens: "meeting", or nothing in particular. `iOSBadgeCount`: the number on the application's icon grows.
 */
export interface OfflinePushInfo {
  title: string
  desc: string
  ex?: string
  iOSBadgeCount?: boolean
}

/**
 * What a phone asks the server for over the link: the name of each is the call's `op`, its argument the call's `args`,
 * its result the answer's `data`. Nobody reads the answer to a `void`. What changes comes back by the log
 * (`changes.ts`). The names stay, whatever methods of the engine make use of them: phones keep calls in their stores.
 */
interface Operations {
  // ---- messages, and the user's own conversations ----

  /**
   * One of `userID` and `groupID` is "". Of the message the server reads `clientMsgID`, `contentType` and the one
   * element that belongs to it (`elementOf`); it adds the sender, for whom it is (`recvID`, `groupID`, `sessionType`),
   * the next number in its conversation, and the time. Answers the message. One with a known `clientMsgID` isn't sent
   * again, and the answer is the first one. `isOnlineOnly`: it goes as a signal to those who are linked, gets no
   * number, and is kept nowhere.
   */
  sendMessage(args: {
    message: Message
    userID: string
    groupID: string
    isOnlineOnly?: boolean
    offlinePushInfo?: OfflinePushInfo
  }): Message
  /** The sender's own; in a group also those of lower roles. */
  revokeMessage(args: { conversationID: string; clientMsgID: string }): void
  /** All up to `seq`, at `time`. A lower `seq` than before changes nothing. */
  markConversationMessageAsRead(args: { conversationID: string; seq: number; time: number }): void
  /** The user has seen the mentions up to `seq`, at `time`. */
  resetConversationGroupAtType(args: { conversationID: string; seq: number; time: number }): void
  /** What is left out stays. */
  setConversation(args: {
    conversationID: string
    req: { recvMsgOpt?: 0 | 2; isPinned?: boolean; ex?: string }
  }): void
  /**
   * Takes the messages up to `seq` from this user alone; `isDeleted`: the conversation too. A `seq` beyond the last
   * message means all that there are.
   */
  clearConversation(args: { conversationID: string; seq: number; isDeleted: boolean }): void
  /** The user is writing in this conversation: a signal for the other person. */
  changeInputStates(conversationID: string): void

  // ---- people ----

  /** Unknown ids are left out. */
  getUsersInfo(userIDs: string[]): UserInfo[]
  addFriend(args: { toUserID: string; reqMsg: string }): void
  acceptFriendApplication(applicantID: string): void
  refuseFriendApplication(applicantID: string): void
  getFriendApplicationListAsRecipient(args: Applications): FriendApplicationInfo[]
  setFriendRemark(args: { userID: string; remark: string }): void
  deleteFriend(userID: string): void
  addBlacklist(userID: string): void
  removeBlacklist(userID: string): void

  // ---- groups ----

  /** The user becomes the owner and isn't in the list. */
  createGroup(args: { groupInfo: { groupName: string; faceURL: string }; memberUserIDs: string[] }): GroupInfo
  /** Also for outsiders; unknown ids are left out. */
  getGroupsInfo(groupIDs: string[]): GroupInfo[]
  /**
   * 0 all, 3 members, 4 members and administrators, 5 owner and administrators. The owner comes first, then the
   * administrators, and of equals the latest. Outsiders get the first ten.
   */
  getGroupMemberList(args: Page & { groupID: string; filter: 0 | 3 | 4 | 5 }): GroupMembersInfo[]
  /** Who is no member is left out. */
  getGroupMembersInfo(args: ManyInGroup): GroupMembersInfo[]
  /** What is left out stays. */
  setGroupInfo(args: {
    groupID: string
    groupName?: string
    faceURL?: string
    notification?: string
    applyMemberFriend?: 0 | 1
    ex?: string
  }): void
  /** Roles are the owner's to change, a name its member's. */
  setGroupMemberInfo(args: InGroup & { roleLevel?: 20 | 60; nickname?: string }): void
  /** Joins, or asks for it where members must be let in. */
  joinGroup(args: { groupID: string; reason: string; joinSource: 3 | 4 }): void
  /**
   * Whoever can't be invited is named in the refusal's `userIDs`, and then nobody is; members are passed over. Where
   * members must be let in, a plain member's invitation only asks for it.
   */
  inviteUserToGroup(args: ManyInGroup & { reason: string }): void
  kickGroupMember(args: ManyInGroup & { reason: string }): void
  quitGroup(groupID: string): void
  dismissGroup(groupID: string): void
  transferGroupOwner(args: InGroup): void
  changeGroupMute(args: { groupID: string; mute: boolean }): void
  /** 0 seconds lift the mute. */
  changeGroupMemberMute(args: InGroup & { seconds: number }): void
  /** Of all groups that the user manages. */
  getGroupApplicationListAsRecipient(args: Applications): GroupApplicationInfo[]
  getGroupApplicationListAsApplicant(args: Applications): GroupApplicationInfo[]
  acceptGroupApplication(args: InGroup): void
  refuseGroupApplication(args: InGroup): void
}
export type Operation = keyof Operations
export type ArgsOf<Op extends Operation> = Parameters<Operations[Op]>[0]
export type AnswerOf<Op extends Operation> = ReturnType<Operations[Op]>
