import * as z from 'zod/mini'
import { id, orNull, raw } from './atoms'

/** One entry of a dictionary of coded values. */
export const Dictionary = z.object({
  id,
  typeId: id,
  parentId: id,
  /** What the user reads. */
  name: orNull(z.string()),
  value: raw,
  color: orNull(z.string()),
  orderNum: orNull(z.int()),
  remark: orNull(z.string()),
})
export type Dictionary = z.infer<typeof Dictionary>
