import * as z from 'zod/mini'
import { id, pageOf, paging, text } from '../inputs'
import { keptRecords } from '../keptRecords'
import { route } from '../route'

/** The application also sends the message's content. Only the message's place is used. */
const place = z.object({ groupId: id, messageId: id })

/** What groups have marked as worth keeping. */
export const featuredRoutes = [
  route(
    'GET /app/im/group/featured/page',
    z.object({ ...paging, groupId: id, createDay: text, content: text }),
    ({ user, input, world }) => {
      const found = keptRecords(world, world.featured.of(user.id, input.groupId), input.content)
        .map((record) => ({ ...record, createDay: record.createTime.slice(0, 10) }))
        .filter(({ createDay }) => !input.createDay || createDay === input.createDay)
      return pageOf(found, input)
    },
  ),

  /** The days on which messages were marked, which the application shows in its calendar. */
  route('GET /app/im/group/featured/findDataDay', z.object({ groupId: id }), ({ user, input, world }) =>
    world.featured.of(user.id, input.groupId).map(({ createTime }) => createTime),
  ),

  route('POST /app/im/group/featured/add', place, ({ user, input, world }) =>
    world.featured.add(user.id, input),
  ),

  route(
    'POST /app/im/group/featured/addBatch',
    z.object({ list: z.array(place).check(z.maxLength(1000)) }),
    ({ user, input, world }) => {
      world.featured.addAll(user.id, input.list)
    },
  ),

  route('GET /app/im/group/featured/delete', z.object({ id }), ({ user, input, world }) =>
    world.featured.remove(user.id, input.id),
  ),
]
