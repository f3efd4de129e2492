import type {
  BlacklistInfo,
  ConversationInfo,
  FriendApplicationInfo,
  FriendInfo,
  GroupApplicationInfo,
  GroupInfo,
  GroupMembersInfo,
  Message,
  RevokedInfo,
  UserInfo,
} from './records'

/** Each event with its value. All records of a change are stored before its first event. */
export interface ImEvents {
  connecting: void
  connectFailed: { code: string; message: string }
  /** After every login and reconnect. `reInstall`: the store was empty and gets everything; pages reload at the end. */
  syncStart: { reInstall: boolean }
  /** 0 to 100. */
  syncProgress: number
  syncFinish: { reInstall: boolean }
  syncFailed: { reInstall: boolean }
  /** The phone has no room for what arrives. The next `syncFinish` tells that it has, and that nothing is missing. */
  storeFull: void
  /** The server doesn't take this device's token any more: no new link before the next login. */
  tokenRefused: void

  newConversation: ConversationInfo[]
  conversationChanged: ConversationInfo[]
  /** The ids of conversations that aren't listed any more, because they were deleted here or on another device. */
  conversationDeleted: string[]
  /**
   * The messages sent until `sendTime` have gone, and those that only this device had. Messages that are still being
   * sent stay.
   */
  historyCleared: { conversationID: string; sendTime: number }
  unreadCountChanged: number
  /** A peer is typing. */
  inputStateChanged: { userID: string; conversationID: string; platformIDs: number[] }

  /** Live messages, own ones from other devices too. */
  newMessage: Message
  /** The same when a sync brings them; also what became of an own one that was on its way: an open chat replaces it. */
  missedMessage: Message
  /** For who is linked at the moment. The answers to a call reach the other devices of whoever gives them, too. */
  recvOnlineOnlyMessage: Message
  messageRevoked: RevokedInfo
  /** `userID` is the reader. */
  messagesRead: { userID: string; msgIDList: string[] }

  selfInfoUpdated: UserInfo
  friendAdded: FriendInfo
  friendDeleted: FriendInfo
  friendInfoChanged: FriendInfo
  blacklistAdded: BlacklistInfo
  blacklistDeleted: BlacklistInfo
  friendApplicationAdded: FriendApplicationInfo
  friendApplicationAccepted: FriendApplicationInfo
  friendApplicationRejected: FriendApplicationInfo
  /** Replaced by a newer one. */
  friendApplicationDeleted: FriendApplicationInfo

  groupInfoChanged: GroupInfo
  joinedGroupAdded: GroupInfo
  joinedGroupDeleted: GroupInfo
  groupMemberAdded: GroupMembersInfo
  groupMemberDeleted: GroupMembersInfo
  groupMemberInfoChanged: GroupMembersInfo
  groupApplicationAdded: GroupApplicationInfo
  groupApplicationAccepted: GroupApplicationInfo
  groupApplicationRejected: GroupApplicationInfo
  groupApplicationDeleted: GroupApplicationInfo
}
