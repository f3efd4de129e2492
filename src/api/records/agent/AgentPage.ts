import * as z from 'zod/mini'
import { wholeAmount } from '../atoms'
import { listUnder } from '../listUnder'

/** One page of a list of the agent's. */
interface AgentPage<T> {
  items: T[]
  /** On all pages. */
  total: number
}

export const agentPageOf = /*#__NO_SIDE_EFFECTS__*/ <T>(
  item: z.ZodMiniType<T>,
): z.ZodMiniType<AgentPage<T>> =>
  z.pipe(
    z.transform((data) => ({ items: data, total: Object(data).total })),
    z.pipe(
      z.object({ items: listUnder(['list', 'records', 'rows'], item), total: wholeAmount }),
      z.transform(({ items, total }) => ({ items, total: total ?? items.length })),
    ),
  )
