import * as z from 'zod/mini'
import { listOf, numeric, partOf } from './atoms'

/** One page of a long list, as a `PagedList` takes it. */
export interface PageOf<T> {
  list: T[]
  hasMore: boolean
}

const Pagination = z.object({ page: numeric, size: numeric, total: numeric })

/**
 * Whether more follow is for the server to say: some of the page's items may have been left out. Where it doesn't say,
 * only an empty page is the last one.
 */
export const pagerOf = /*#__NO_SIDE_EFFECTS__*/ <T>(item: z.ZodMiniType<T>): z.ZodMiniType<PageOf<T>> =>
  z.pipe(
    z.transform((value) => {
      const { list, pagination } = Object(value)
      return { list, pagination, isEmpty: !list?.length }
    }),
    z.pipe(
      z.object({ list: listOf(item), pagination: partOf(Pagination), isEmpty: z.boolean() }),
      z.transform(({ list, pagination, isEmpty }) => ({
        list,
        hasMore: !isEmpty && (!pagination || pagination.page * pagination.size < pagination.total),
      })),
    ),
  )
