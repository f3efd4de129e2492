/*
 * Checks orderStatusOf against a table of current status, earlier status and expected result.
 */
import { expect, it } from 'vitest'
import { OrderState } from '@/api/records/order/OrderState'
import { type OrderStatus, orderStatusOf } from './OrderStatus'

// The earlier status counts only for AFS and PART_REFUNDED: AFS after SHIPPED gives sellerShipped.
// WAIT_FOR_PAY there means that the earlier status isn't known, so AFS falls back to its own
// entry, signedFor.
it.each<[string, string, OrderStatus]>([
  ['WAIT_FOR_PAY', 'WAIT_FOR_PAY', 'pendingPayment'],
  ['REFUNDED', 'WAIT_FOR_SEND', 'transactionClosed'],
  // What is left from an earlier refund that came to nothing says nothing about today.
  ['SHIPPED', 'WAIT_FOR_SEND', 'sellerShipped'],
  ['DEFAULT_COMMENT', 'DEFAULT_COMMENT', 'signedFor'],
  ['AFS', 'WAIT_FOR_SEND', 'pendingShipment'],
  ['AFS', 'SHIPPED', 'sellerShipped'],
  ['AFS', 'COMPLETE', 'signedFor'],
  ['AFS', 'WAIT_FOR_PAY', 'signedFor'],
  ['PART_REFUNDED', 'SHIPPED', 'sellerShipped'],
  ['PART_REFUNDED', 'PART_REFUNDED', 'signedFor'],
])('%s, before %s: %s', (status, originalStatus, expected) => {
  const order = {
    status: OrderState.parse(status),
    originalStatus: OrderState.parse(originalStatus),
  }
  expect(orderStatusOf(order)).toBe(expected)
})
