import * as z from 'zod/mini'
import { listOf } from './atoms'

/** A list that comes bare, or in an object under the first of these keys that holds one; empty without any. */
export const listUnder = /*#__NO_SIDE_EFFECTS__*/ <T>(
  keys: string[],
  item: z.ZodMiniType<T>,
): z.ZodMiniType<T[]> =>
  z.pipe(
    z.transform((value): unknown => {
      if (Array.isArray(value)) return value
      return keys.map((key) => Object(value)[key]).find(Array.isArray)
    }),
    listOf(item),
  )
