import * as z from 'zod/mini'
import { flag, id, listOf, number, time } from '../atoms'
import { OrderItemVO } from './OrderItemVO'
import { OrderStatusEnum } from './OrderStatusEnum'

/** An order as lists show it. */
export const OrderListVO = z.object({
  id,
  orderNo: id,
  status: OrderStatusEnum,
  payAmount: z.number(),
  /** What of it is postage. */
  freightAmount: number,
  /** Decides how an order is refunded. Without one it counts as past. */
  expireTime: time,
  openEvaluate: flag,
  itemList: listOf(OrderItemVO),
})
export type OrderListVO = z.infer<typeof OrderListVO>
