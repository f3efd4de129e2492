import * as z from 'zod/mini'
import { amount, id, text, wholeAmount } from '../atoms'

/** A coupon, or another reduction in the same form. */
export const PriceReduction = z.object({
  id,
  name: text,
  /** What it is worth, in yuan. */
  preferentialAmount: amount,
  /** What it does, in a few words. */
  descForClient: text,
  /** The rules of its use. */
  constraintNote: text,
  /** Valid from and to, in seconds since 1970. */
  gmtStart: wholeAmount,
  gmtEnd: wholeAmount,
})
export type PriceReduction = z.infer<typeof PriceReduction>
