import * as z from 'zod/mini'
import { cameIn, listOf } from './atoms'

const found = (value: unknown, keys: string[]): unknown =>
  Array.isArray(value) ? value : keys.map((key) => Object(value)[key]).find(Array.isArray)

/** A page of a longer list, found as `listUnder` does it. Items that can't be read are left out, but they count. */
export const pageUnder = /*#__NO_SIDE_EFFECTS__*/ <T>(keys: string[], item: z.ZodMiniType<T>) =>
  z.pipe(
    z.transform((value) => {
      const list = found(value, keys)
      return { list, came: cameIn(list) }
    }),
    z.object({ list: listOf(item), came: z.number() }),
  )

/** A list that comes bare, or in an object under the first of these keys that holds one; empty without any. */
export const listUnder = /*#__NO_SIDE_EFFECTS__*/ <T>(
  keys: string[],
  item: z.ZodMiniType<T>,
): z.ZodMiniType<T[]> =>
  z.pipe(
    z.transform((value) => found(value, keys)),
    listOf(item),
  )
