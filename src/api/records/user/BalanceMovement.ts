import * as z from 'zod/mini'
import { amount, id, text } from '../atoms'

/** One change of the balance. */
export const BalanceMovement = z.object({
  /** The number of the order or payment behind it, which several changes may share; empty if there is none. */
  bizOrderNo: id,
  /** What it was for. */
  gainBalanceType: text,
  /** ADD for money in, anything else for money out. */
  changeDirection: text,
  balanceValue: amount,
  /** Shown as the server sends it. */
  createTime: text,
})
export type BalanceMovement = z.infer<typeof BalanceMovement>
