import type { OrderState } from '@/api/records/order/OrderState'

/** Where an order stands on its own page. */
export type OrderStatus =
  'pendingPayment' | 'pendingShipment' | 'sellerShipped' | 'signedFor' | 'transactionClosed'

const CLOSED: OrderState[] = [
  'BUYER_PAY_TIMEOUT_CLOSE',
  'BUYER_CANCEL_CLOSE',
  'SELLER_CANCEL_CLOSE',
  'EXCHANGE_SUCCESS_CLOSE',
  'EXCHANGE_CANCEL_CLOSE',
  'EXCHANGE_IN_PROGRESS',
  'REFUNDED',
]
const SHIPPED: OrderState[] = ['SHIPPED', 'PARTIAL_DELIVERY', 'WAIT_FOR_PICKUP']

/** `before` is what the page showed so far: some statuses say nothing new. */
export function orderStatusOf(
  order: { status: OrderState; originalStatus: OrderState },
  before: OrderStatus = 'transactionClosed',
): OrderStatus {
  const { status, originalStatus } = order
  if (CLOSED.includes(status)) return 'transactionClosed'
  if (status === 'WAIT_FOR_PAY') return 'pendingPayment'
  if (status === 'WAIT_FOR_SEND' || originalStatus === 'WAIT_FOR_SEND') return 'pendingShipment'
  if (SHIPPED.includes(status)) return 'sellerShipped'
  if (status === 'COMPLETE' || [status, originalStatus].includes('WAIT_FOR_COMMENT')) return 'signedFor'
  return before
}
