import * as z from 'zod/mini'
import { listOf } from './atoms'

const Pagination = z.object({ page: z.int(), size: z.int(), total: z.int() })

/** One page of a long list; pages count from 1. */
export interface PagerDto<T> {
  list: T[]
  pagination: z.infer<typeof Pagination>
}

export const pagerOf = /*#__NO_SIDE_EFFECTS__*/ <T>(item: z.ZodMiniType<T>): z.ZodMiniType<PagerDto<T>> =>
  z.object({ list: listOf(item), pagination: Pagination })

export const hasMore = /*#__NO_SIDE_EFFECTS__*/ ({ pagination: { page, size, total } }: PagerDto<unknown>) =>
  page * size < total
