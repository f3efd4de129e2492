import * as z from 'zod/mini'
import { id, raw, text, textOf } from './atoms'

/** One entry of a dictionary of coded values. */
export const Dictionary = z.object({
  id,
  parentId: id,
  /** What the user reads. */
  name: textOf(null),
  value: raw,
  remark: text,
})
export type Dictionary = z.infer<typeof Dictionary>
