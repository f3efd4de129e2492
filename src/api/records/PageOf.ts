import * as z from 'zod/mini'
import { cameIn, listOf, numeric, partOf } from './atoms'

/** One page of a long list, as a `PagedList` takes it. */
export interface PageOf<T> {
  list: T[]
  /** How many records came, with those that were left out. */
  came: number
  /** Undefined where the server doesn't say it. */
  hasMore: boolean | undefined
}

const Pagination = z.object({ page: numeric, size: numeric, total: numeric })

/**
 * Some of the page's items may be left out, so whether more follow is for the server to say. An empty page is the last.
 */
export const pagerOf = /*#__NO_SIDE_EFFECTS__*/ <T>(item: z.ZodMiniType<T>): z.ZodMiniType<PageOf<T>> =>
  z.pipe(
    z.transform((value) => {
      const { list, pagination } = Object(value)
      return { list, pagination, came: cameIn(list) }
    }),
    z.pipe(
      z.object({ list: listOf(item), pagination: partOf(Pagination), came: z.number() }),
      z.transform(({ list, pagination, came }) => ({
        list,
        came,
        hasMore: pagination ? came > 0 && pagination.page * pagination.size < pagination.total : undefined,
      })),
    ),
  )
