import * as z from 'zod/mini'

/** Where an order stands. */
export const OrderState = z.enum([
  'WAIT_FOR_PAY',
  'WAIT_FOR_SEND',
  'SHIPPED',
  'PARTIAL_DELIVERY',
  'WAIT_FOR_PICKUP',
  'WAIT_FOR_COMMENT',
  'DEFAULT_COMMENT',
  'COMPLETE',
  'REFUNDED',
  'PART_REFUNDED',
  'BUYER_PAY_TIMEOUT_CLOSE',
  'BUYER_CANCEL_CLOSE',
  'SELLER_CANCEL_CLOSE',
  'EXCHANGE_SUCCESS_CLOSE',
  'EXCHANGE_CANCEL_CLOSE',
  'EXCHANGE_IN_PROGRESS',
  'AFS',
])
export type OrderState = z.infer<typeof OrderState>
