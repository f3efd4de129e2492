import * as z from 'zod/mini'
import { filled, flag, id, listOf, number, orEmpty, text, time } from '../atoms'
import { Delivery } from './Delivery'
import { ExpressInfo } from './ExpressInfo'
import { OrderItemVO } from './OrderItemVO'
import { OrderStatusEnum } from './OrderStatusEnum'

const status = filled(OrderStatusEnum, 'WAIT_FOR_PAY')

/** An order with everything that its own page shows. */
export const OrderDetailVO = z.object({
  id,
  orderNo: text,
  /** MEMBER_PRIVILEGE: a membership. */
  type: text,
  status,
  /** Before a refund or exchange began. */
  originalStatus: status,
  /** The server's own words for the status. */
  statusName: text,
  totalAmount: number,
  freightAmount: number,
  couponAmount: number,
  memberAmount: number,
  /** Yuan taken off by points. */
  integration: number,
  payAmount: number,
  payTypeName: text,
  createTime: time,
  payTime: time,
  /** When the status ends by itself. */
  expireTime: time,
  openEvaluate: flag,
  itemList: listOf(OrderItemVO),
  delivery: orEmpty(Delivery),
  queryTrackData: orEmpty(ExpressInfo),
})
export type OrderDetailVO = z.infer<typeof OrderDetailVO>
