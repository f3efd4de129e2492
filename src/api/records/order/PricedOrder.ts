import * as z from 'zod/mini'
import {
  amount,
  exact,
  flag,
  id,
  listOf,
  number,
  numeric,
  onlyTrue,
  text,
  textOf,
  time,
  wholeListOf,
} from '../atoms'
import { PriceReduction } from './PriceReduction'

const PricedItem = z.object({
  productId: textOf('null'),
  productSkuId: textOf('null'),
  exhibitionId: textOf('null'),
  image: text,
  name: text,
  /** The chosen specification. */
  skus: text,
  quantity: exact,
  salesPrice: number,
  /** What is paid for the line; null where the server doesn't tell. */
  realAmount: amount,
})
export type PricedItem = z.infer<typeof PricedItem>

/** What is bought in one exhibition venue. */
const PricedGroup = z.object({
  orderNo: text,
  exhibitionParkName: text,
  /** The venue has ended: the order can't be paid. */
  disabledPay: flag,
  orderItemList: wholeListOf(PricedItem),
})
export type PricedGroup = z.infer<typeof PricedGroup>

/**
 * An order with its price, before it is made. Its lines are read all or none: with one left out it would not be the
 * order that was priced.
 */
export const PricedOrder = z.object({
  productPrice: numeric,
  /** The postage, which `totalPrice` doesn't include. */
  totalPostage: numeric,
  activityPrice: number,
  couponPrice: number,
  memberPrice: number,
  totalPrice: numeric,
  disabledPay: flag,
  /** The coupons that the server has applied. */
  couponIdList: listOf(id),
  userCouponList: listOf(PriceReduction),
  orderList: z.array(PricedGroup),
  createTime: time,
  /** Yuan taken off by points now, and the points for it. */
  integralAmount: number,
  useIntegration: number,
  availableIntegral: number,
  /** The most that points could take off, and the points for it. */
  maxDeductAmount: number,
  maxUseIntegral: number,
  /** Nothing is left to pay in money, now or if points are used. */
  zeroPayable: onlyTrue,
  zeroPayableIfUseIntegral: onlyTrue,
})
export type PricedOrder = z.infer<typeof PricedOrder>
