import * as z from 'zod/mini'
import { countedPageOf, id, paging, text } from './inputs'
import { keptRecords } from './keptRecords'
import { route } from './route'

const PICTURE = 102
const VIDEO = 104

export const bookmarkRoutes = [
  route(
    'GET /app/user/bookmark/page',
    z.object({ ...paging, bookmarkType: z.optional(z.coerce.number()), content: text }),
    ({ user, input, world }) => {
      const { bookmarkType, content } = input
      // The application has one page for pictures and videos, and asks for videos.
      const types = bookmarkType === VIDEO ? [PICTURE, VIDEO] : [bookmarkType]
      const records = world.bookmarks
        .of(user.id)
        .filter((bookmark) => !bookmarkType || types.includes(bookmark.bookmarkType))
      const found = keptRecords(world, records, content).map((record) => ({
        ...record,
        createMonth: record.createTime.slice(0, 7),
        delFlag: false,
      }))
      return countedPageOf(found, input)
    },
  ),

  route(
    'POST /app/user/bookmark/add',
    z.object({
      bookmarkType: z.int(),
      belongUserId: id,
      message: z.string(),
      content: z.optional(z.string()),
      fileUrl: z.optional(z.string()),
      thumbnailUrl: z.optional(z.string()),
      size: z.optional(z.number()),
      duration: z.optional(z.number()),
    }),
    ({ user, input, world }) => {
      world.bookmarks.add(user.id, input)
    },
  ),

  route('GET /app/user/bookmark/delete', z.object({ id }), ({ user, input, world }) =>
    world.bookmarks.remove(user.id, input.id),
  ),
]
