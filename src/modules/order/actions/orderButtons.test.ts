import { expect, it } from 'vitest'
import { OrderListVO } from '@/api/records/order/OrderListVO'
import { orderButtons } from './orderButtons'

const soon = new Date(Date.now() + 60_000).toISOString()
const caseOf = (status: string) => ({ itemList: [{ afs: { id: 1, status } }, {}] })

it.each<[string, object, string]>([
  ['WAIT_FOR_PAY', {}, 'cancel pay'],
  ['WAIT_FOR_PAY', { itemList: [{}, { productType: 2 }] }, ''],
  ['WAIT_FOR_PAY', { itemList: [] }, 'cancel pay'],
  ['WAIT_FOR_SEND', { expireTime: soon }, 'remind'],
  ['WAIT_FOR_SEND', {}, 'refund remind'],
  ['WAIT_FOR_SEND', caseOf('WAIT_FOR_BUSINESS_APPROVED'), 'remind'],
  ['WAIT_FOR_SEND', caseOf('CLOSE'), 'refund remind'],
  ['PARTIAL_DELIVERY', { expireTime: soon }, 'refund remind'],
  ['SHIPPED', {}, 'track receive'],
  ['SHIPPED', { itemList: [] }, ''],
  ['EXCHANGE_IN_PROGRESS', {}, 'track receive'],
  ['WAIT_FOR_COMMENT', {}, 'track'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true }, 'track evaluate'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true, ...caseOf('CLOSE') }, 'track evaluate'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true, ...caseOf('of next year') }, 'track'],
  ['COMPLETE', {}, ''],
])('%s with %o: %s', (status, order, expected) => {
  const read = OrderListVO.parse({ status, payAmount: 1, itemList: [{}], ...order })
  expect(orderButtons(read).join(' ')).toBe(expected)
})
