/*
 * Hands operations on to the server and checks each answer against a schema before anyone uses it.
 * A table of operations and schemas yields one method for each entry, all going through ask. A few
 * methods are then written out by hand: they look in the store first and turn to the server when
 * that can't give the answer, or they arrange the arguments differently.
 */
import * as z from 'zod/mini'
import type { ImEngine } from '../ImEngine'
import type { Link } from '../link/Link'
import type { AnswerOf, ArgsOf, Operation } from '../operations'
import {
  friendApplicationInfoSchema,
  groupApplicationInfoSchema,
  groupInfoSchema,
  groupMembersInfoSchema,
  listOf,
  userInfoSchema,
} from '../records'
import type { Session } from '../Session'

/**
 * Accepts whatever the server sends and makes undefined of it, so that no caller can come to
 * depend on the answer to a void operation.
 */
const nothing = z.pipe(
  z.unknown(),
  z.transform(() => undefined),
)

/** What is handed on to the server as it is, with the schema of each answer. */
const answers = {
  revokeMessage: nothing,
  setConversation: nothing,

  getUsersInfo: listOf(userInfoSchema),
  addFriend: nothing,
  acceptFriendApplication: nothing,
  refuseFriendApplication: nothing,
  getFriendApplicationListAsRecipient: listOf(friendApplicationInfoSchema),
  setFriendRemark: nothing,
  deleteFriend: nothing,
  addBlacklist: nothing,
  removeBlacklist: nothing,

  getGroupsInfo: listOf(groupInfoSchema),
  getGroupMemberList: listOf(groupMembersInfoSchema),
  getGroupMembersInfo: listOf(groupMembersInfoSchema),
  setGroupInfo: nothing,
  setGroupMemberInfo: nothing,
  joinGroup: nothing,
  inviteUserToGroup: nothing,
  kickGroupMember: nothing,
  quitGroup: nothing,
  dismissGroup: nothing,
  transferGroupOwner: nothing,
  changeGroupMute: nothing,
  changeGroupMemberMute: nothing,
  getGroupApplicationListAsRecipient: listOf(groupApplicationInfoSchema),
  getGroupApplicationListAsApplicant: listOf(groupApplicationInfoSchema),
  acceptGroupApplication: nothing,
  refuseGroupApplication: nothing,
} satisfies { [Op in Operation]?: z.ZodMiniType<AnswerOf<Op>> }

/**
 * Only operations with an entry in the table can be asked for, so a new one needs its schema there
 * first.
 */
type Asked = keyof typeof answers
export type HandedOn = { [Op in Asked]: (args: ArgsOf<Op>) => Promise<AnswerOf<Op>> }

/**
 * Fails if the call fails, and also if the answer doesn't fit the schema.
 */
export const ask = async <Op extends Asked>(link: Link, op: Op, args: ArgsOf<Op>) =>
  answers[op].parse(await link.call(op, args)) as AnswerOf<Op>

export function remoteMethods(current: () => Session) {
  // The methods are made once, but each call fetches the session's link anew. Object.fromEntries
  // loses the tie between name and types, hence the cast.
  const handedOn = Object.fromEntries(
    Object.keys(answers).map((op) => [op, async (args: never) => ask(current().link, op as Asked, args)]),
  ) as HandedOn

  // The generated methods come first, so that those of the same name below replace them. These
  // still reach the server through handedOn.
  return {
    ...handedOn,

    // The callID isn't part of what the server gets as arguments: it becomes the id of the call
    // itself.
    async createGroup({ callID, ...group }) {
      return groupInfoSchema.parse(await current().link.call('createGroup', group, { id: callID }))
    },

    /** Joined groups are kept here. */
    async getGroupsInfo(groupIDs) {
      const joined = await current().store.read(['groups'], (tx) =>
        Promise.all(groupIDs.map((id) => tx.get('groups', id))),
      )
      // All or nothing: if one of three groups isn't stored, the server is asked for all three. An
      // empty list is answered with an empty list, without a call.
      if (joined.every((group) => group !== undefined)) return joined.map(({ info }) => info)
      return handedOn.getGroupsInfo(groupIDs)
    },

    /** The user's own record in each joined group is stored here too. */
    async getGroupMembersInfo({ groupID, userIDList }) {
      const { store, userID } = current()
      // The shortcut holds for the user's own record alone. With a second id in the list the
      // server is asked for both.
      if (userIDList.length === 1 && userIDList[0] === userID) {
        const group = await store.read(['groups'], (tx) => tx.get('groups', groupID))
        if (group) return [group.member]
      }
      return handedOn.getGroupMembersInfo({ groupID, userIDList })
    },

    async isJoinedGroup(groupID) {
      const { store, userID } = current()
      const [group, isComplete] = await store.read(['groups', 'facts'], (tx) =>
        Promise.all([tx.get('groups', groupID), tx.fact('isComplete')]),
      )
      // A stored group is proof enough. A missing one means "no" only once the store is complete.
      if (group || isComplete) return group !== undefined
      // On a new phone the group may still be on its way.
      return (await handedOn.getGroupMembersInfo({ groupID, userIDList: [userID] })).length > 0
    },

    // Filter 5 stands for owner and administrators. There is one page of at most 1000, and no
    // second one is asked for.
    getGroupManagers: (groupID) =>
      handedOn.getGroupMemberList({ groupID, filter: 5, offset: 0, count: 1000 }),
  } satisfies Partial<ImEngine>
}
