import type { OrderState } from '@/api/records/order/OrderState'

/** The statuses that an order's own page distinguishes. */
export type OrderStatus =
  'pendingPayment' | 'pendingShipment' | 'sellerShipped' | 'signedFor' | 'transactionClosed'

const statuses: Record<OrderState, OrderStatus> = {
  WAIT_FOR_PAY: 'pendingPayment',
  WAIT_FOR_SEND: 'pendingShipment',
  SHIPPED: 'sellerShipped',
  PARTIAL_DELIVERY: 'sellerShipped',
  WAIT_FOR_PICKUP: 'sellerShipped',
  WAIT_FOR_COMMENT: 'signedFor',
  DEFAULT_COMMENT: 'signedFor',
  COMPLETE: 'signedFor',
  PART_REFUNDED: 'signedFor',
  AFS: 'signedFor',
  REFUNDED: 'transactionClosed',
  BUYER_PAY_TIMEOUT_CLOSE: 'transactionClosed',
  BUYER_CANCEL_CLOSE: 'transactionClosed',
  SELLER_CANCEL_CLOSE: 'transactionClosed',
  EXCHANGE_SUCCESS_CLOSE: 'transactionClosed',
  EXCHANGE_CANCEL_CLOSE: 'transactionClosed',
  EXCHANGE_IN_PROGRESS: 'transactionClosed',
}

/**
 * An order of which a part was refunded, or has a refund under way, still stands where it stood before, if the server
 * tells where that was.
 */
export function orderStatusOf(order: { status: OrderState; originalStatus: OrderState }): OrderStatus {
  const { status, originalStatus } = order
  const isKnown = originalStatus !== 'WAIT_FOR_PAY'
  return statuses[(status === 'AFS' || status === 'PART_REFUNDED') && isKnown ? originalStatus : status]
}
