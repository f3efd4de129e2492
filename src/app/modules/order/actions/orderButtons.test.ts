/*
 * Checks which buttons `orderButtons` offers for an order, and in which order. Each row gives a
 * status, the fields that differ from a plain order, and the expected buttons joined by spaces; an
 * empty text means none.
 */
import { expect, it } from 'vitest'
import { OrderListVO } from '@/app/api/records/order/OrderListVO'
import { orderButtons } from './orderButtons'

/**
 * One minute ahead, so the deadline is still running while the tests do.
 */
const soon = new Date(Date.now() + 60_000).toISOString()
/**
 * The case sits on the first of two lines, the only one that the rules look at.
 */
const caseOf = (status: string) => ({ itemList: [{ afs: { id: 1, status } }, {}] })

it.each<[string, object, string]>([
  ['WAIT_FOR_PAY', {}, '取消订单 继续付款'],
  ['WAIT_FOR_PAY', { itemList: [{}, { productType: 2 }] }, ''],
  ['WAIT_FOR_PAY', { itemList: [] }, '取消订单 继续付款'],
  ['WAIT_FOR_SEND', { expireTime: soon }, '催发货'],
  ['WAIT_FOR_SEND', {}, '申请退款 催发货'],
  ['WAIT_FOR_SEND', caseOf('WAIT_FOR_BUSINESS_APPROVED'), '催发货'],
  ['WAIT_FOR_SEND', caseOf('CLOSE'), '申请退款 催发货'],
  ['PARTIAL_DELIVERY', { expireTime: soon }, '申请退款 催发货'],
  ['SHIPPED', {}, '查看物流 确认收货'],
  ['SHIPPED', { itemList: [] }, ''],
  ['EXCHANGE_IN_PROGRESS', {}, '查看物流 确认收货'],
  ['WAIT_FOR_COMMENT', {}, '查看物流'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true }, '查看物流 评价'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true, ...caseOf('CLOSE') }, '查看物流 评价'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true, ...caseOf('of next year') }, '查看物流'],
  ['COMPLETE', {}, ''],
])('%s with %o: %s', (status, order, expected) => {
  // The row's fields come last and replace the defaults, `itemList` included. Parsing fills in
  // what a row leaves out, as with a server's answer.
  const read = OrderListVO.parse({ status, payAmount: 1, itemList: [{}], ...order })
  expect(orderButtons(read).join(' ')).toBe(expected)
})
