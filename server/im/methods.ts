/*
 * Maps the name of an operation to the function that carries it out. An entry joins a zod schema
 * to a call on the messaging world, and `method` wraps the two so that the call runs on parsed
 * input or not at all. The user's ID comes separately from the arguments, so what a phone sends
 * cannot change who is acting. The mapped type over Operation makes the compiler demand an entry
 * for each operation, with matching arguments and answer.
 */
import * as z from 'zod/mini'
import { ErrorCode } from '@/platform/im_engine/codes'
import { ImError } from '@/platform/im_engine/ImError'
import type { AnswerOf, ArgsOf, Operation } from '@/platform/im_engine/operations'
import type { Messaging } from '../world/im/Messaging'

/** What the server does for one operation. */
type Method<Args, Answer> = (im: Messaging, userID: string, args: Args) => Answer

/** A method that checks its input and then calls the world, which checks the user's rights. */
function method<S extends z.ZodMiniType, Answer>(
  input: S,
  work: Method<z.output<S>, Answer>,
): Method<z.input<S>, Answer> {
  // The outer function takes what the schema accepts and the inner one what the schema returns, so
  // `work` can rely on the checked types. Whatever `work` throws passes through unchanged.
  return (im, userID, args) => {
    const { success, data } = input.safeParse(args)
    // Thrown before the world is touched, so a refused call changes nothing. The caller learns the
    // code but not which field failed.
    if (!success) throw new ImError(ErrorCode.badArguments)
    // Passes the parsed data, not `args`: z.object drops keys that it does not list, so a new
    // field must be added to its schema before the world can see it.
    return work(im, userID, data)
  }
}

/**
 * Refuses the empty string but does not look up whether the ID exists.
 */
const id = z.string().check(z.minLength(1))
/**
 * An empty list passes, and so do duplicates; the entries themselves must not be empty.
 */
const ids = z.array(id)
// The application allows fewer characters. It counts visible ones, and an emoji consists of many characters here.
const name = z.string().check(z.maxLength(200))
const words = z.string().check(z.maxLength(500))
/**
 * Also used for addresses and `ex`, not just for prose. Unlike `id`, it accepts an empty string.
 */
const text = z.string().check(z.maxLength(20_000))
/**
 * Zero passes. Fractions, negative numbers and integers too large to be exact fail.
 */
const natural = z.int().check(z.nonnegative())
/**
 * A plain shape rather than a schema, so that it can be spread into larger objects. A count of 0
 * passes, and there is no upper limit at this point.
 */
const page = { offset: natural, count: natural }
/**
 * z.literal with a list accepts one of its values, so [0, -1] passes and [2] does not. An empty
 * list passes too.
 */
const applications = z.object({ ...page, handleResults: z.array(z.literal([0, 1, -1])) })
const inGroup = { groupID: id, userID: id }
const inConversation = { conversationID: id, seq: natural }
/**
 * The key may be missing or undefined, but null is refused.
 */
const maybe = z.optional
/**
 * Checks the envelope and lets the message itself through as it came, whatever its type. Both
 * receivers are optional, so this schema alone does not guarantee that there is exactly one.
 * `isOnlineOnly` is taken off in sendMessage, where it selects the method, and is not passed on.
 */
const message = z.object({
  message: z.unknown(),
  userID: maybe(text),
  groupID: maybe(text),
  isOnlineOnly: maybe(z.boolean()),
})

/** The operations of the engine, for every argument that a phone may send. */
export const methods: { [Op in Operation]: Method<ArgsOf<Op>, AnswerOf<Op>> } = {
  // messages and own conversations
  sendMessage: method(message, (im, me, { isOnlineOnly, ...sent }) =>
    isOnlineOnly ? im.messages.sendOnlineOnly(me, sent) : im.messages.send(me, sent),
  ),
  revokeMessage: method(z.object({ conversationID: id, clientMsgID: id }), (im, me, one) =>
    im.messages.revoke(me, one),
  ),
  markConversationMessageAsRead: method(z.object({ ...inConversation, time: natural }), (im, me, mark) =>
    im.messages.markRead(me, mark),
  ),
  resetConversationGroupAtType: method(z.object(inConversation), (im, me, mark) =>
    im.messages.seeMentions(me, mark),
  ),
  setConversation: method(
    z.object({
      conversationID: id,
      req: z.object({
        recvMsgOpt: maybe(z.literal([0, 2])),
        isPinned: maybe(z.boolean()),
        ex: maybe(text),
      }),
    }),
    (im, me, wanted) => im.messages.set(me, wanted),
  ),
  clearConversation: method(z.object({ ...inConversation, isDeleted: z.boolean() }), (im, me, wanted) =>
    im.messages.clear(me, wanted),
  ),
  changeInputStates: method(id, (im, me, conversationID) => im.messages.type(me, conversationID)),

  // users and friends
  getUsersInfo: method(ids, (im, _, userIDs) => im.people.infos(userIDs)),
  addFriend: method(z.object({ toUserID: id, reqMsg: words }), (im, me, request) =>
    im.friends.apply(me, request),
  ),
  acceptFriendApplication: method(id, (im, me, applicant) => im.friends.accept(me, applicant)),
  refuseFriendApplication: method(id, (im, me, applicant) => im.friends.refuse(me, applicant)),
  getFriendApplicationListAsRecipient: method(applications, (im, me, wanted) =>
    im.friends.received(me, wanted),
  ),
  setFriendRemark: method(z.object({ userID: id, remark: name }), (im, me, { userID, remark }) =>
    im.friends.setRemark(me, userID, remark),
  ),
  deleteFriend: method(id, (im, me, friend) => im.friends.delete(me, friend)),
  addBlacklist: method(id, (im, me, other) => im.friends.block(me, other)),
  removeBlacklist: method(id, (im, me, other) => im.friends.unblock(me, other)),

  // groups
  createGroup: method(
    z.object({
      groupInfo: z.object({ groupName: name, faceURL: text }),
      memberUserIDs: ids,
    }),
    (im, me, wanted) => im.groups.create(me, wanted),
  ),
  getGroupsInfo: method(ids, (im, me, groupIDs) => im.groups.infos(me, groupIDs)),
  getGroupMemberList: method(
    z.object({ ...page, groupID: id, filter: z.literal([0, 3, 4, 5]) }),
    (im, me, wanted) => im.groups.members(me, wanted),
  ),
  getGroupMembersInfo: method(z.object({ groupID: id, userIDList: ids }), (im, me, wanted) =>
    im.groups.membersByID(me, wanted),
  ),
  setGroupInfo: method(
    z.object({
      groupID: id,
      groupName: maybe(name),
      faceURL: maybe(text),
      notification: maybe(text),
      applyMemberFriend: maybe(z.literal([0, 1])),
      ex: maybe(text),
    }),
    (im, me, wanted) => im.groups.edit(me, wanted),
  ),
  setGroupMemberInfo: method(
    z.object({ ...inGroup, roleLevel: maybe(z.literal([20, 60])), nickname: maybe(name) }),
    (im, me, wanted) => im.groups.setMember(me, wanted),
  ),
  joinGroup: method(
    z.object({ groupID: id, reason: words, joinSource: z.literal([3, 4]) }),
    (im, me, wanted) => im.groups.join(me, wanted),
  ),
  inviteUserToGroup: method(z.object({ groupID: id, userIDList: ids, reason: words }), (im, me, wanted) =>
    im.groups.invite(me, wanted),
  ),
  kickGroupMember: method(z.object({ groupID: id, userIDList: ids }), (im, me, wanted) =>
    im.groups.kick(me, wanted),
  ),
  quitGroup: method(id, (im, me, groupID) => im.groups.quit(me, groupID)),
  dismissGroup: method(id, (im, me, groupID) => im.groups.dismiss(me, groupID)),
  transferGroupOwner: method(z.object(inGroup), (im, me, heir) => im.groups.transfer(me, heir)),
  changeGroupMute: method(z.object({ groupID: id, mute: z.boolean() }), (im, me, wanted) =>
    im.groups.mute(me, wanted),
  ),
  changeGroupMemberMute: method(z.object({ ...inGroup, seconds: natural }), (im, me, wanted) =>
    im.groups.muteMember(me, wanted),
  ),
  getGroupApplicationListAsRecipient: method(applications, (im, me, wanted) =>
    im.groups.requests.received(me, wanted),
  ),
  getGroupApplicationListAsApplicant: method(applications, (im, me, wanted) =>
    im.groups.requests.sent(me, wanted),
  ),
  acceptGroupApplication: method(z.object(inGroup), (im, me, one) => im.groups.requests.accept(me, one)),
  refuseGroupApplication: method(z.object(inGroup), (im, me, one) => im.groups.requests.refuse(me, one)),
}
