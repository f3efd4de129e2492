import * as z from 'zod/mini'
import { id } from '../inputs'
import { route } from '../route'

const SEARCH_RESULTS = 20

const applications = z.object({
  pageNumber: z._default(z.coerce.number().check(z.int(), z.gte(1)), 1),
  showNumber: z._default(z.coerce.number().check(z.int(), z.gte(1), z.lte(100)), 100),
})
const pageOf = ({ pageNumber, showNumber }: z.output<typeof applications>) => ({
  offset: (pageNumber - 1) * showNumber,
  count: showNumber,
  handleResults: [],
})

/** People who look for each other, and what they write before they are friends. */
export const personRoutes = [
  route('GET /app/im/user/search', z.object({ keyword: z.string() }), ({ input, world }) =>
    world.im.people.search(input.keyword).slice(0, SEARCH_RESULTS),
  ),

  // Nobody else may see the user's phone number, mail address and birthday.
  route('GET /app/im/user/info', z.object({ userId: id }), ({ input, world }) => {
    const { id: userID, nickName, avatarUrl, ...account } = world.im.people.account(input.userId)
    return {
      userID,
      nickname: nickName,
      faceURL: avatarUrl,
      allowAddFriend: Number(account.allowAddFriend),
      gender: account.gender,
      signature: account.signature,
    }
  }),

  route('GET /app/im/getFriendApplyList', applications, ({ user, input, world }) => ({
    list: world.im.friends.received(user.id, pageOf(input)),
  })),

  route('GET /app/im/getSelfFriendApplyList', applications, ({ user, input, world }) => ({
    list: world.im.friends.sent(user.id, pageOf(input)),
  })),

  route('GET /app/im/findFriendMsgRecord', z.object({ id: z.string() }), ({ user, input, world }) =>
    world.im.threads.read(user.id, input.id),
  ),

  route(
    'POST /app/im/addFriendMsgRecord',
    z.object({
      id: z.string(),
      add: z.boolean(),
      reqMsg: z
        .array(z.object({ userId: id, msg: z.string().check(z.maxLength(20_000)) }))
        .check(z.minLength(1), z.maxLength(2)),
    }),
    ({ user, input, world }) => world.im.threads.write(user.id, input.id, input.reqMsg),
  ),
]
