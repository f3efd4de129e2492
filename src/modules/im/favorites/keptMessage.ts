import * as z from 'zod/mini'
import { amount, jsonOf, partOf } from '@/api/records/atoms'
import { messageSchema } from '@/platform/im_engine/records'

/** The message as it was kept: a record, or JSON, which some have written as JSON once more. null: it can't be read. */
export const keptMessage = partOf(jsonOf(jsonOf(messageSchema)))

/** A whole number, or a text that holds one; null for anything else. */
export const wholeOrNull = z.pipe(
  amount,
  z.transform((value) => (Number.isInteger(value) ? value : null)),
)
