import * as z from 'zod/mini'
import { amount, flag, id, listOf, number, time } from '../atoms'
import { OrderedProduct } from './OrderedProduct'
import { OrderState } from './OrderState'

/** An order as lists show it. */
export const ListedOrder = z.object({
  id,
  orderNo: id,
  status: OrderState,
  payAmount: amount,
  /** The part of the price that is postage. */
  freightAmount: number,
  /** Until this moment the order is refunded at once. An order without it counts as if the moment had passed. */
  expireTime: time,
  openEvaluate: flag,
  itemList: listOf(OrderedProduct),
})
export type ListedOrder = z.infer<typeof ListedOrder>
