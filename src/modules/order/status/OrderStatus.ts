import type { OrderState } from '@/api/records/order/OrderState'

/** The statuses that an order's own page distinguishes. */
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

/** `before` is the status that the page has shown so far. Some of the server's statuses don't change it. */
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
