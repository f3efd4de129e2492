import * as z from 'zod/mini'
import { exact, filled, flag, id, listOf, number, oneOf, orEmpty, text, time } from '../atoms'
import { Delivery } from './Delivery'
import { OrderedProduct } from './OrderedProduct'
import { OrderState } from './OrderState'
import { ParcelNews } from './ParcelNews'

/** An order with everything that its own page shows. */
export const OrderDetail = z.object({
  id,
  orderNo: text,
  /** MEMBER_PRIVILEGE: a membership. */
  type: text,
  status: filled(OrderState, 'WAIT_FOR_PAY'),
  /** The status that the order had before a refund or an exchange began. */
  originalStatus: oneOf(OrderState.options, 'WAIT_FOR_PAY'),
  /** The server's own words for the status. */
  statusName: text,
  totalAmount: number,
  freightAmount: number,
  couponAmount: number,
  memberAmount: number,
  /** Yuan taken off by points. */
  integration: number,
  payAmount: exact,
  payTypeName: text,
  createTime: time,
  payTime: time,
  /** When the present status ends by itself, as an unpaid order is closed. */
  expireTime: time,
  openEvaluate: flag,
  itemList: listOf(OrderedProduct),
  delivery: orEmpty(Delivery),
  queryTrackData: orEmpty(ParcelNews),
})
export type OrderDetail = z.infer<typeof OrderDetail>
