/** The numbers that client and server of the messaging engine share. No DOM here: the server imports this file. */

export const SessionType = { single: 1, group: 3, notice: 4 } as const
export type SessionType = (typeof SessionType)[keyof typeof SessionType]

export const Role = { owner: 100, admin: 60, member: 20 } as const
export type Role = (typeof Role)[keyof typeof Role]

export const GroupStatus = { normal: 0, dismissed: 2, muted: 3 } as const

export const JoinSource = { invited: 2, searched: 3, code: 4 } as const

/** What waits for me in a group that I haven't opened since. */
export const GroupAtType = { none: 0, me: 1, everyone: 2, both: 3, announcement: 4 } as const

export const HandleResult = { waiting: 0, accepted: 1, refused: -1 } as const

export const MessageStatus = { sending: 1, sent: 2, failed: 3 } as const

/** The `atUserID` that stands for everyone in a group. */
export const AT_ALL = 'AtAllTag'
/** Some devices write it in another way. */
export const isEveryone = (id: string) => id === AT_ALL || id === 'atAllTag'

export const ContentType = {
  text: 101,
  picture: 102,
  voice: 103,
  video: 104,
  file: 105,
  atText: 106,
  card: 108,
  location: 109,
  custom: 110,
  typing: 113,
  quote: 114,
  face: 115,

  // Notices. Their `notificationElem.detail` is JSON. In those of groups `opUser` did it; people are members' records.
  // Whoever leaves or is removed gets the notice too. A new role and a new `ex` have none.
  /** Sent by who has accepted. */
  friendAdded: 1201,
  /** { text }, with `sessionType` 4. The chat bears its `senderNickname`. */
  systemNotice: 1400,
  groupCreated: 1501,
  /** { opUser, group }: what has changed, when it is none of the things below. */
  groupInfoSet: 1502,
  /** { quitUser } */
  memberQuit: 1504,
  /** { opUser, newGroupOwner } */
  ownerChanged: 1507,
  /** { opUser, kickedUserList } */
  memberKicked: 1508,
  /** { opUser, invitedUserList } */
  memberInvited: 1509,
  /** { entrantUser } */
  memberEntered: 1510,
  groupDismissed: 1511,
  /** { opUser, mutedUser, mutedSeconds } */
  memberMuted: 1512,
  /** { opUser, mutedUser } */
  memberUnmuted: 1513,
  groupMuted: 1514,
  groupUnmuted: 1515,
  memberInfoSet: 1516,
  /** { opUser, group: { notification } } */
  announcement: 1519,
  /** { opUser, group: { groupName } } */
  groupRenamed: 1520,
  /** { isPrivate } */
  privateChat: 1701,
  /** A `RevokedInfo`. It stands in place of the message. */
  revoked: 2101,
} as const

/** Notices tell what happened; all from here on are written by the server. */
export const FIRST_NOTICE = 1000

/**
 * Up to `tokenKicked` a server's refusals; from `noLink` on failures of the engine itself. Phones act on `noSuchUser`,
 * `notAMember`, `groupDismissed`, `alreadyHandled`, `blacklisted`, `notFriends`, `refusesRequests` and `token…`. The
 * others only say that it failed.
 */
export const ErrorCode = {
  badArguments: '1001',
  notAllowed: '1002',
  notFound: '1004',
  noSuchUser: '1101',
  noSuchGroup: '1201',
  notAMember: '1203',
  groupDismissed: '1204',
  alreadyHandled: '1206',
  oneself: '1301',
  blacklisted: '1302',
  notFriends: '1303',
  alreadyFriends: '1304',
  muted: '1402',
  groupMuted: '1403',
  alreadyRevoked: '1404',
  tokenExpired: '1501',
  tokenInvalid: '1502',
  tokenUnknown: '1507',
  refusesRequests: '10013',
  tokenKicked: '13002',
  noLink: '10000',
  notLoggedIn: '10001',
  store: '10005',
  tooLarge: '10006',
  full: '10007',
} as const
export type ErrorCode = (typeof ErrorCode)[keyof typeof ErrorCode]

/** The server takes no larger files. */
export const MAX_FILE_BYTES = 100 * 1024 * 1024

/** Of a message's content as JSON. Files lie elsewhere, so nothing that a person writes is longer. */
export const MAX_CONTENT_LENGTH = 100_000

/** The id of the conversation between two people, the same for both. */
export const singleConversationID = (one: string, other: string) => `si_${[one, other].sort().join('_')}`
export const groupConversationID = (groupID: string) => `gr_${groupID}`
export const noticeConversationID = (userID: string) => `no_${userID}`

/** Whom or which group a conversation of `me` is with; undefined for an id that can't be one of mine. */
export function partnerOf(
  conversationID: string,
  me: string,
): { conversationType: SessionType; userID: string; groupID: string } | undefined {
  if (conversationID === noticeConversationID(me))
    return { conversationType: SessionType.notice, userID: '', groupID: '' }
  const ids = conversationID.slice(3)
  if (conversationID.startsWith('gr_') && ids)
    return { conversationType: SessionType.group, userID: '', groupID: ids }
  // Either of the two may stand first, and there may be a "_" in an id.
  const userID = [ids.slice(me.length + 1), ids.slice(0, -me.length - 1)].find(
    (id) => id && id !== me && conversationID === singleConversationID(id, me),
  )
  if (userID) return { conversationType: SessionType.single, userID, groupID: '' }
}
