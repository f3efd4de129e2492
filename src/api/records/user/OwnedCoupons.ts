import * as z from 'zod/mini'
import { listOf, whole } from '../atoms'
import { PriceReduction } from '../order/PriceReduction'

/** The user's coupons of one kind, and how many there are of each. */
export const OwnedCoupons = z.object({
  availableNum: whole,
  usedNum: whole,
  expiredNum: whole,
  couponList: listOf(PriceReduction),
})
export type OwnedCoupons = z.infer<typeof OwnedCoupons>
