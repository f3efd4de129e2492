import * as z from 'zod/mini'
import { amount, id, number, orNone, text, whole, wholeOf } from '../atoms'
import { AfterSalesCase } from './AfterSalesCase'

/** One SKU of an order. */
export const OrderedProduct = z.object({
  id,
  /** The number that the line is paid under. */
  orderNo: id,
  productId: id,
  productSkuId: id,
  exhibitionId: id,
  /** 2: virtual goods, which are never refunded. */
  productType: wholeOf(1),
  image: text,
  name: text,
  specs: text,
  quantity: whole,
  /** The price of one piece. */
  salesPrice: number,
  /** What was paid for the line; null where the server doesn't tell. */
  realAmount: amount,
  afs: orNone(AfterSalesCase),
})
export type OrderedProduct = z.infer<typeof OrderedProduct>
