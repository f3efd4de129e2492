import * as z from 'zod/mini'
import { cameIn, listOf, numeric, partOf } from './atoms'

/** One page of a long list, as a `PagedList` takes it. */
export interface PageOf<T> {
  list: T[]
  /** How many records came, with those that were left out. */
  came: number
  /** On the last page, by the server's total. Whether others bring anything new is for the list to see. */
  hasMore?: false
}

const Pagination = z.object({ page: numeric, size: numeric, total: numeric })

export const pagerOf = /*#__NO_SIDE_EFFECTS__*/ <T>(item: z.ZodMiniType<T>): z.ZodMiniType<PageOf<T>> =>
  z.pipe(
    z.transform((value) => {
      const { list, pagination } = Object(value)
      return { list, pagination, came: cameIn(list) }
    }),
    z.pipe(
      z.object({ list: listOf(item), pagination: partOf(Pagination), came: z.number() }),
      z.transform(({ list, pagination, came }) => {
        const isLast = pagination !== null && pagination.page * pagination.size >= pagination.total
        return { list, came, ...(isLast && { hasMore: false as const }) }
      }),
    ),
  )
