import * as z from 'zod/mini'
import { text } from './records/atoms'

/** Every answer of the operator's API. Only the code 1000 is a success. */
export const Answer = z.object({
  code: z.int(),
  message: text,
  data: z.optional(z.unknown()),
})
export type Answer = z.infer<typeof Answer>

export const SUCCESS = 1000
