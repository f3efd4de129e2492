import * as z from 'zod/mini'
import { flagIn } from '../text/valueIn'
import {
  blacklistInfoSchema,
  flag,
  friendApplicationInfoSchema,
  friendInfoSchema,
  groupApplicationInfoSchema,
  groupInfoSchema,
  groupMembersInfoSchema,
  listOf,
  maybe,
  messageSchema,
  number,
  recvMsgOptIn,
  revokedInfoSchema,
  settingOf,
  text,
  texts,
  userInfoSchema,
} from './records'

/** Nobody knows what a change is about that doesn't name its conversation. */
const conversationID = z.string().check(z.minLength(1))

/**
 * What the server keeps in each user's log: everything that changed for this user, in order. A device that has
 * read the whole log is up to date. No DOM here: the server imports this file.
 */
export const changeSchemas = {
  // ---- for everybody in the conversation ----

  /** Its sender gets it too. */
  message: messageSchema,
  /**
   * For whoever has got the message. In their logs the message itself becomes the notice `revoked` as well, so that no
   * phone reads it later.
   */
  messageRevoked: revokedInfoSchema,
  /**
   * `userID` has read up to `seq`. For the reader, with no ids, and in a single chat for the author of the messages,
   * with theirs.
   */
  messagesRead: z.object({
    conversationID,
    userID: text,
    seq: number,
    readTime: number,
    msgIDList: texts,
  }),

  // ---- for the user alone ----

  /** Own settings of a conversation; only those that changed. */
  conversationSet: z.object({
    conversationID,
    recvMsgOpt: settingOf(recvMsgOptIn),
    isPinned: settingOf(flagIn),
    ex: maybe(z.string()),
  }),
  /** Mentions up to `seq` were seen on some device. */
  mentionsSeen: z.object({ conversationID, seq: number }),
  /** The messages up to `seq`, sent at `sendTime`, are gone for this user; `isDeleted`: the conversation too. */
  conversationCleared: z.object({
    conversationID,
    seq: number,
    sendTime: number,
    isDeleted: flag,
  }),

  selfInfoUpdated: userInfoSchema,
  /** The other person's record, for each of the two. */
  friendAdded: friendInfoSchema,
  friendDeleted: friendInfoSchema,
  /** For who has changed the remark, and for all friends of somebody with a new name or picture. */
  friendInfoChanged: friendInfoSchema,
  blacklistAdded: blacklistInfoSchema,
  blacklistDeleted: blacklistInfoSchema,
  /** For both people. A new one takes the place of one that waits: that one is deleted first. */
  friendApplicationAdded: friendApplicationInfoSchema,
  friendApplicationAccepted: friendApplicationInfoSchema,
  friendApplicationRejected: friendApplicationInfoSchema,
  friendApplicationDeleted: friendApplicationInfoSchema,

  /** For new members, and for those who have left or whose group has ended. */
  joinedGroupAdded: z.object({ group: groupInfoSchema, member: groupMembersInfoSchema }),
  joinedGroupDeleted: groupInfoSchema,

  // ---- for all members of the group ----

  /** Also when members come or go, for their number. */
  groupInfoChanged: groupInfoSchema,
  /** Not for those with whom a group begins. */
  groupMemberAdded: groupMembersInfoSchema,
  /** Also for the member who has gone. */
  groupMemberDeleted: groupMembersInfoSchema,
  groupMemberInfoChanged: groupMembersInfoSchema,

  /** For the applicant, and for the group's owner and administrators. */
  groupApplicationAdded: groupApplicationInfoSchema,
  groupApplicationAccepted: groupApplicationInfoSchema,
  groupApplicationRejected: groupApplicationInfoSchema,
  groupApplicationDeleted: groupApplicationInfoSchema,
}

/** What reaches only the devices that are linked at the moment, and is kept nowhere. */
export const signalSchemas = {
  /**
   * For the receivers, and for the sender's other phones, which stop ringing once a call was answered. Phones ignore
   * what isn't meant for them.
   */
  recvOnlineOnlyMessage: messageSchema,
  /** The other person of a single chat is writing. */
  inputStateChanged: z.object({
    userID: text,
    conversationID,
    platformIDs: listOf(z.number()),
  }),
}

type Records<Schemas> = { [Kind in keyof Schemas]: z.infer<Schemas[Kind]> }
export type Changes = Records<typeof changeSchemas>
export type Signals = Records<typeof signalSchemas>
/** One entry of a user's log, as the link carries it. */
export type Change = {
  [Kind in keyof Changes]: { no: number; kind: Kind; record: Changes[Kind] }
}[keyof Changes]
