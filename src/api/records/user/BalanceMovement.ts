import * as z from 'zod/mini'
import { amount, text } from '../atoms'

/** One change of the balance. */
export const BalanceMovement = z.object({
  /** What it was for. */
  gainBalanceType: text,
  /** ADD for money in, anything else for money out. */
  changeDirection: text,
  balanceValue: amount,
  /** Shown as the server sends it. */
  createTime: text,
})
export type BalanceMovement = z.infer<typeof BalanceMovement>
