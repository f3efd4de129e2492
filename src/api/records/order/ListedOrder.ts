import * as z from 'zod/mini'
import { flag, id, listOf, number, time } from '../atoms'
import { OrderedProduct } from './OrderedProduct'
import { OrderState } from './OrderState'

/** An order as lists show it. */
export const ListedOrder = z.object({
  id,
  orderNo: id,
  status: OrderState,
  payAmount: z.number(),
  /** What of it is postage. */
  freightAmount: number,
  /** Decides how an order is refunded. Without one it counts as past. */
  expireTime: time,
  openEvaluate: flag,
  itemList: listOf(OrderedProduct),
})
export type ListedOrder = z.infer<typeof ListedOrder>
