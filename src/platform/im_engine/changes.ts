import * as z from 'zod/mini'
import {
  blacklistInfoSchema,
  friendApplicationInfoSchema,
  friendInfoSchema,
  groupApplicationInfoSchema,
  groupInfoSchema,
  groupMembersInfoSchema,
  messageSchema,
  revokedInfoSchema,
  userInfoSchema,
} from './records'

/**
 * What the server keeps in each user's log: everything that changed for this user, in order. A device that has
 * read the whole log is up to date. No DOM here: the server imports this file.
 */
export const changeSchemas = {
  message: messageSchema,
  messageRevoked: revokedInfoSchema,
  /** `userID` has read up to `seq`. The author of a single chat's messages learns which ones. */
  messagesRead: z.object({
    conversationID: z.string(),
    userID: z.string(),
    seq: z.number(),
    readTime: z.number(),
    msgIDList: z.array(z.string()),
  }),

  /** Own settings of a conversation; only those that changed. */
  conversationSet: z.object({
    conversationID: z.string(),
    recvMsgOpt: z.optional(z.literal([0, 2])),
    isPinned: z.optional(z.boolean()),
    ex: z.optional(z.string()),
  }),
  /** Mentions up to `seq` were seen on some device. */
  mentionsSeen: z.object({ conversationID: z.string(), seq: z.number() }),
  /** The messages up to `seq`, sent at `sendTime`, are gone for this user; `isDeleted`: the conversation too. */
  conversationCleared: z.object({
    conversationID: z.string(),
    seq: z.number(),
    sendTime: z.number(),
    isDeleted: z.boolean(),
  }),

  selfInfoUpdated: userInfoSchema,
  friendAdded: friendInfoSchema,
  friendDeleted: friendInfoSchema,
  friendInfoChanged: friendInfoSchema,
  blacklistAdded: blacklistInfoSchema,
  blacklistDeleted: blacklistInfoSchema,
  friendApplicationAdded: friendApplicationInfoSchema,
  friendApplicationAccepted: friendApplicationInfoSchema,
  friendApplicationRejected: friendApplicationInfoSchema,
  friendApplicationDeleted: friendApplicationInfoSchema,

  joinedGroupAdded: z.object({ group: groupInfoSchema, member: groupMembersInfoSchema }),
  joinedGroupDeleted: groupInfoSchema,
  groupInfoChanged: groupInfoSchema,
  groupMemberAdded: groupMembersInfoSchema,
  groupMemberDeleted: groupMembersInfoSchema,
  groupMemberInfoChanged: groupMembersInfoSchema,
  groupApplicationAdded: groupApplicationInfoSchema,
  groupApplicationAccepted: groupApplicationInfoSchema,
  groupApplicationRejected: groupApplicationInfoSchema,
  groupApplicationDeleted: groupApplicationInfoSchema,
}

/** What reaches only the devices that are linked at the moment, and is kept nowhere. */
export const signalSchemas = {
  recvOnlineOnlyMessage: messageSchema,
  inputStateChanged: z.object({
    userID: z.string(),
    conversationID: z.string(),
    platformIDs: z.array(z.number()),
  }),
  userStatusChanged: z.object({ userID: z.string(), status: z.literal([0, 1]) }),
}

type Records<Schemas> = { [Kind in keyof Schemas]: z.infer<Schemas[Kind]> }
export type Changes = Records<typeof changeSchemas>
export type Signals = Records<typeof signalSchemas>
/** One entry of a user's log, as the link carries it. */
export type Change = {
  [Kind in keyof Changes]: { no: number; kind: Kind; record: Changes[Kind] }
}[keyof Changes]
