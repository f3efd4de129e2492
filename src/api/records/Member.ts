import * as z from 'zod/mini'
import { amount, flag, id, number, partOf, textOf, whole } from './atoms'

/** The current user as a member: money, points and membership. Nobody can sign in without this record. */
export const Member = z.object({
  /** The balance. */
  supplyBonus: number,
  redEnvelope: number,
  couponNum: whole,
  /** Points. */
  integral: number,
  totalIntegral: number,
  totalExpendIntegral: number,
  memberLevel: partOf(z.object({ level: amount })),
  memberLevelId: id,
  /** The end of the membership. */
  expireTime: textOf(null),
  isPayPassword: flag,
})
export type Member = z.infer<typeof Member>
