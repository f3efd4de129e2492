import * as z from 'zod/mini'
import { writeTime } from '../../world/writeTime'
import { id, pageOf, paging, text } from '../inputs'
import { nothing, route } from '../route'

export const groupRoutes = [
  route(
    'GET /app/im/group/getGroupMemberInfoByNickname',
    z.object({ nickname: text, groupId: id }),
    ({ user, input, world }) =>
      world.im.groups.searchMembers(user.id, { groupID: input.groupId, keyword: input.nickname }),
  ),

  /** Whether the user is kept out of a group. */
  route('GET /app/im/group/inBlack', z.object({ groupID: id }), ({ user, input, world }) =>
    world.im.groups.get(input.groupID).blocked.has(user.id),
  ),

  /** Keeps people out of a group from now on. */
  route(
    'POST /app/im/group/setGroupBlack',
    z.object({ groupID: id, userIDList: z.array(id) }),
    ({ user, input, world }) => world.im.groups.block(user.id, input),
  ),

  route(
    'GET /app/im/group/getGroupBlackList',
    z.object({ ...paging, groupID: id }),
    ({ user, input, world }) => pageOf(world.im.groups.blocked(user.id, input.groupID), input).list,
  ),

  route(
    'POST /app/im/group/cancelGroupBlack',
    z.object({ groupID: id, userIDList: z.array(id) }),
    ({ user, input, world }) => world.im.groups.unblock(user.id, input),
  ),

  /** A member's phone tells that others have joined. The operator uses that; the group itself doesn't change. */
  route(
    'POST /app/im/webhook/callback',
    z.object({
      groupID: id,
      callbackCommand: z.literal('callbackAfterJoinGroupCommand'),
      userID: z.optional(id),
      userIDs: z._default(z.array(id), []),
    }),
    ({ user, input: { groupID, userID = user.id, userIDs }, world }) => {
      const group = world.im.groups.get(groupID)
      for (const id of [user.id, userID, ...userIDs]) group.checkMember(id)
    },
  ),

  /** The password of the day: the operator rewards whoever writes it into a group. */
  route('GET /app/im/group/getPasswordCode', nothing, ({ world }) => passwordOf(world.clock.now())),

  route('GET /app/im/group/codeCache', nothing, ({ user, world }) => {
    world.foundPasswords.add(`${user.id} ${passwordOf(world.clock.now())}`)
  }),
]

const passwordOf = (moment: number) => `萤火${writeTime(moment).slice(5, 10).replace('-', '')}`
