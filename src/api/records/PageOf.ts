import * as z from 'zod/mini'
import { listOf } from './atoms'

/** One page of a long list, as a `PagedList` takes it. */
export interface PageOf<T> {
  list: T[]
  hasMore: boolean
}

/** Whether more follow is for the server to say: some of the page's items may have been left out. */
export const pagerOf = /*#__NO_SIDE_EFFECTS__*/ <T>(item: z.ZodMiniType<T>): z.ZodMiniType<PageOf<T>> =>
  z.pipe(
    z.object({
      list: listOf(item),
      pagination: z.object({ page: z.int(), size: z.int(), total: z.int() }),
    }),
    z.transform(({ list, pagination: { page, size, total } }) => ({ list, hasMore: page * size < total })),
  )
