import { randomUUID } from 'node:crypto'
import * as z from 'zod/mini'
import { type Channel, channels } from '../../world/mall/Payments'
import { Refusal } from '../../world/Refusal'
import type { World } from '../../world/World'
import { nothing, openRoute, route } from '../route'

const channelView = ({ id, name, payTypes }: Channel) => ({
  channelId: id,
  channelName: name,
  channelLogo: `/media/pay/${id}.svg`,
  payTypes,
})

/** What the WeChat application needs to take a payment. */
export function weChatParams(prepayid: string, { mall, clock }: World) {
  const signed = {
    appid: 'local-app',
    partnerid: 'local-shop',
    prepayid,
    package: 'Sign=WXPay',
    noncestr: randomUUID().replaceAll('-', ''),
    timestamp: String(Math.floor(clock.now() / 1000)),
  }
  const { package: _, ...params } = signed
  return { ...params, sign: mall.payments.sign(signed) }
}

/** The signed order text of the Alipay application. */
export function aliPayBody(bill: string, { mall }: World) {
  const signed = { app_id: 'local-app', method: 'alipay.trade.app.pay', biz_content: bill }
  return new URLSearchParams({ ...signed, sign: mall.payments.sign(signed) }).toString()
}

export const paymentRoutes = [
  openRoute('GET /app/payment/info/channels', nothing, () => channels.map(channelView)),

  route(
    'GET /app/payment/info/unifiedPay',
    z.object({ channel: z.string(), payType: z.string(), tradeNo: z.string() }),
    ({ user, input: { channel, payType, tradeNo }, world, origin }) => {
      const { orders, payments } = world.mall
      const trade = orders.tradeByNo(user.id, tradeNo)
      if (!trade) throw new Refusal('订单不存在')
      payments.check(trade)
      const isFree = payments.amountFen(trade) === 0
      if (channel === 'ZERO_PAY') {
        if (!isFree) throw new Refusal('订单还有未付金额，请选择支付方式')
        payments.settle(trade, channel)
        return { channel, params: { paid: true, zeroPay: true } }
      }
      if (isFree) throw new Refusal('订单无需支付')
      if (!channels.find(({ id }) => id === channel)?.payTypes.includes(payType)) {
        throw new Refusal('暂不支持此支付方式')
      }
      if (channel === 'BALANCE_PAY') {
        payments.payFromBalance(trade)
        return { channel, params: { paid: true } }
      }
      const bill = payments.bill(trade, channel).id
      if (channel === 'ALIPAY_APP') return { channel, params: { body: aliPayBody(bill, world) } }
      if (channel === 'LAKALA_PAY')
        return { channel, params: { counter_url: `${origin}/pay/counter/${bill}` } }
      return { channel, params: weChatParams(bill, world) }
    },
  ),

  route('GET /app/payment/info/query', z.object({ tradeNo: z.string() }), ({ user, input, world }) => {
    const trade = world.mall.orders.tradeByNo(user.id, input.tradeNo)
    const status = trade ? world.mall.payments.status(trade) : 'NOT_FOUND'
    return { paid: status === 'PAID', status }
  }),
]
