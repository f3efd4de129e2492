import * as z from 'zod/mini'
import { timeText } from '../../world/timeText'
import { id, text } from '../inputs'
import { nothing, route } from '../route'

export const groupRoutes = [
  route(
    'GET /app/im/group/getGroupMemberInfoByNickname',
    z.object({ nickname: text, groupId: id }),
    ({ user, input, world }) =>
      world.im.groups.searchMembers(user.id, { groupID: input.groupId, keyword: input.nickname }),
  ),

  /** Keeps people out of a group from now on. */
  route(
    'POST /app/im/group/setGroupBlack',
    z.object({ groupID: id, userIDList: z.array(id) }),
    ({ user, input, world }) => world.im.groups.block(user.id, input),
  ),

  /** The password of the day: the operator rewards whoever writes it into a group. */
  route('GET /app/im/group/getPasswordCode', nothing, ({ world }) => passwordOf(world.clock.now())),

  route('GET /app/im/group/codeCache', nothing, ({ user, world }) => {
    world.foundPasswords.add(`${user.id} ${passwordOf(world.clock.now())}`)
  }),
]

const passwordOf = (moment: number) => `萤火${timeText(moment).slice(5, 10).replace('-', '')}`
