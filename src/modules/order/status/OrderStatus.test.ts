import { expect, it } from 'vitest'
import { OrderState } from '@/api/records/order/OrderState'
import { type OrderStatus, orderStatusOf } from './OrderStatus'

it.each<[string, string, OrderStatus | undefined, OrderStatus]>([
  ['WAIT_FOR_PAY', 'WAIT_FOR_PAY', undefined, 'pendingPayment'],
  ['REFUNDED', 'WAIT_FOR_SEND', undefined, 'transactionClosed'],
  ['SHIPPED', 'WAIT_FOR_SEND', undefined, 'pendingShipment'],
  ['SHIPPED', 'SHIPPED', undefined, 'sellerShipped'],
  ['AFS', 'WAIT_FOR_SEND', undefined, 'pendingShipment'],
  ['AFS', 'WAIT_FOR_COMMENT', undefined, 'signedFor'],
  ['AFS', 'AFS', undefined, 'transactionClosed'],
  ['PART_REFUNDED', 'SHIPPED', 'sellerShipped', 'sellerShipped'],
])('%s, before %s, seen as %s: %s', (status, originalStatus, before, expected) => {
  const order = {
    status: OrderState.parse(status),
    originalStatus: OrderState.parse(originalStatus),
  }
  expect(orderStatusOf(order, before)).toBe(expected)
})
