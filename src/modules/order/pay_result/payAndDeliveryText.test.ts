import { expect, it } from 'vitest'
import { PricedOrder } from '@/api/records/order/PricedOrder'
import { payAndDeliveryText } from './payAndDeliveryText'

const order = PricedOrder.parse({
  productPrice: 99,
  totalPostage: 0,
  activityPrice: 0,
  couponPrice: 0,
  memberPrice: 0,
  totalPrice: 99,
  disabledPay: false,
  couponIdList: [],
  orderList: [],
})

it.each([
  ['ALIPAY_APP', {}, '支付宝支付'],
  ['YUN_GOU_PAY', {}, '云购-微信支付'],
  ['LAKALA_PAY', {}, ''],
  ['', { zeroPayable: true, useIntegration: 12.5 }, '积分支付（12.5积分）'],
  ['', { totalPrice: 0, integralAmount: 99, useIntegration: 9900 }, '积分支付（9900积分）'],
  ['', { zeroPayable: true }, '积分支付'],
])('names the way to pay %s %o', (channel, change, payWay) => {
  const now = new Date(2027, 1, 27).getTime()
  expect(payAndDeliveryText({ ...order, ...change }, channel, now)).toBe(`${payWay}｜预计商品3月2日送达`)
})
