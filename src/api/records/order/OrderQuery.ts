import * as z from 'zod/mini'
import { textOf } from '../atoms'

/** MEMBER_PRIVILEGE buys a membership. */
export const OrderKind = z.enum(['MALL', 'MEMBER_PRIVILEGE'])
export type OrderKind = z.infer<typeof OrderKind>

/** One SKU to buy, in one exhibition venue. */
export const OrderItem = z.object({
  productId: textOf('null'),
  productSkuId: textOf('null'),
  exhibitionId: textOf('null'),
  quantity: z.int(),
})
export type OrderItem = z.infer<typeof OrderItem>

/** Asks what an order would cost. */
export const OrderQuery = z.object({
  orderType: OrderKind,
  noCoupon: z.boolean(),
  couponIds: z.array(z.string()),
  /** Pay with points as far as they go. */
  integral: z.boolean(),
  noRedPacket: z.literal(false),
  redPacketId: z.literal(0),
  deliverType: z.literal('LOGISTICS'),
  addressId: z.string(),
  orderItemList: z.array(OrderItem),
  sourceType: z.literal(101),
})
export type OrderQuery = z.infer<typeof OrderQuery>
