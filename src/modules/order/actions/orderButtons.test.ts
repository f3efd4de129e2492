import { expect, it } from 'vitest'
import { ListedOrder } from '@/api/records/order/ListedOrder'
import { orderButtons } from './orderButtons'

const soon = new Date(Date.now() + 60_000).toISOString()
const casesOf = (...statuses: string[]) => ({
  itemList: statuses.map((status, id) => ({ afs: status ? { id, status } : null })),
})

it.each<[string, object, string]>([
  ['WAIT_FOR_PAY', {}, 'cancel pay'],
  ['WAIT_FOR_PAY', { itemList: [{}, { productType: 2 }] }, ''],
  ['WAIT_FOR_PAY', { itemList: [] }, 'cancel pay'],
  ['WAIT_FOR_SEND', { expireTime: soon }, 'remind'],
  ['WAIT_FOR_SEND', {}, 'refund remind'],
  ['WAIT_FOR_SEND', casesOf('WAIT_FOR_BUSINESS_APPROVED'), 'remind'],
  ['WAIT_FOR_SEND', casesOf('SUCCESS', ''), 'refund remind'],
  ['WAIT_FOR_SEND', casesOf('CLOSE'), 'refund remind'],
  ['PARTIAL_DELIVERY', { expireTime: soon }, 'refund remind'],
  ['SHIPPED', {}, 'track receive'],
  ['SHIPPED', { itemList: [] }, ''],
  ['EXCHANGE_IN_PROGRESS', {}, 'track receive'],
  ['WAIT_FOR_COMMENT', {}, 'track'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true }, 'track evaluate'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true, ...casesOf('CLOSE') }, 'track evaluate'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true, ...casesOf('of next year', '') }, 'track'],
  ['WAIT_FOR_COMMENT', { openEvaluate: true, ...casesOf('', 'SUCCESS') }, 'track evaluate'],
  ['COMPLETE', {}, ''],
])('%s with %o: %s', (status, order, expected) => {
  const read = ListedOrder.parse({ status, payAmount: 1, itemList: [{ id: '1' }], ...order })
  expect(orderButtons(read).join(' ')).toBe(expected)
})
