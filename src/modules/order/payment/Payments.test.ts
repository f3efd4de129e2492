import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { tapInPayApp } from '@tests/tapInPayApp'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback } from '@/design/overlay/feedback'
import { aliPay } from '@/platform/companion_apps/aliPay'
import { weChat } from '@/platform/companion_apps/weChat'
import { nav } from '@/platform/navigation'
import { find, processScope } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { miniPay } from './miniPay'
import { Payments } from './Payments'
import { payAgain } from './payAgain'

vi.mock('@/platform/time/pause', () => ({ pause: vi.fn() }))

let payments: Payments
let order: Awaited<ReturnType<typeof unpaidOrder>>

/** The unpaid order that 小明 has from the start. */
async function unpaidOrder() {
  const [first] = (await Apis.orderInfoPage({ page: 1, size: 10, orderStatus: 1 })).list
  return server.world.mall.orders.get('1001', first!.id)
}

beforeEach(async () => {
  vi.restoreAllMocks()
  vi.mocked(pause).mockReset()
  await signIn()
  processScope.lazyPut(Payments)
  payments = find(Payments)
  await vi.waitUntil(() => payments.channels.length)
  order = await unpaidOrder()
})

/** Sets what the user does in the payment application that opens. */
function willTap(outcome: string) {
  const weChatPage = (signed: Record<string, string>) => `/pay/app/wechat?${new URLSearchParams(signed)}`
  vi.spyOn(weChat, 'pay').mockImplementation((signed) => tapInPayApp(weChatPage(signed), outcome))
  vi.spyOn(aliPay, 'pay').mockImplementation((text) => tapInPayApp(`/pay/app/alipay?${text}`, outcome))
}

it.each([
  ['WECHAT_APP', 'paid', 'paid', '支付成功'],
  ['WECHAT_APP', 'cancelled', 'cancelled', '取消支付'],
  ['WECHAT_APP', 'failed', 'failed', '支付失败'],
  ['YUN_GOU_PAY', 'paid', 'paid', '支付成功'],
  ['ALIPAY_APP', 'paid', 'paid', undefined],
  ['ALIPAY_APP', 'cancelled', 'cancelled', '支付失败'],
  ['ALIPAY_APP', 'failed', 'failed', '支付失败'],
])('%s, %s there: %s', async (channel, outcome, result, text) => {
  willTap(outcome)
  payments.selectChannel(channel)
  expect(await payAgain([order.orderNo, order.orderNo], false)).toBe(result)
  expect(feedback.shown?.text).toBe(text)
  expect(order.status).toBe(result === 'paid' ? 'WAIT_FOR_SEND' : 'WAIT_FOR_PAY')
})

it.each([
  ['paidSilently', 'paid', 0, undefined],
  ['silent', 'failed', 4, '暂未收到付款，如已支付请稍后在订单中查看'],
])('asks the server where a payment app comes back %s', async (outcome, result, pauses, text) => {
  willTap(outcome)
  payments.selectChannel('WECHAT_APP')
  expect(await payAgain([order.orderNo], false)).toBe(result)
  expect(pause).toHaveBeenCalledTimes(pauses)
  expect(feedback.shown?.text).toBe(text)
})

it.each([
  ['WECHAT_APP', 'failed', '支付失败'],
  // The money has been taken already.
  ['BALANCE_PAY', 'paid', undefined],
])('doesn’t know the way to pay that the server names for %s: %s', async (channel, result, text) => {
  server.world.members.balance.add('1001', { amount: 500_00, title: '', bizType: '', orderNo: '' })
  server.switches.change('/api/app/payment/info/unifiedPay', (data) => ({ ...Object(data), channel: null }))
  payments.selectChannel(channel)
  expect(await payAgain([order.orderNo], false)).toBe(result)
  expect(feedback.shown?.text).toBe(text)
})

it('hears of a payment that reaches the server late', async () => {
  willTap('silent')
  payments.selectChannel('ALIPAY_APP')
  const { orders } = server.world.mall
  vi.mocked(pause)
    .mockResolvedValueOnce()
    .mockImplementationOnce(async () => orders.pay(order, 'ALIPAY_APP'))
  expect(await payAgain([order.orderNo], false)).toBe('paid')
})

it.each([
  [
    'and the application knows',
    0,
    () => Apis.orderInfoPage({ page: 1, size: 10, orderStatus: 0 }).catch(() => {}),
  ],
  ['unnoticed', 1, () => {}],
])('asks no longer once the login has ended in the payment app, %s', async (_, questions, notice) => {
  const ask = vi.spyOn(Apis, 'paymentInfoQuery')
  willTap('paidSilently')
  payments.selectChannel('WECHAT_APP')
  const pay = vi.mocked(weChat.pay).getMockImplementation()!
  vi.mocked(weChat.pay).mockImplementation(async (signed) => {
    const answer = await pay(signed)
    server.world.sessions.expire({ refreshTokens: true })
    await notice()
    return answer
  })
  expect(await payAgain([order.orderNo], false)).toBe('unknown')
  expect(ask).toHaveBeenCalledTimes(questions)
  expect(order.status).toBe('WAIT_FOR_SEND')
  await vi.waitUntil(() => nav.top!.name === '/login')
})

it('calls no payment failed whose result the server could not tell', async () => {
  willTap('silent')
  payments.selectChannel('WECHAT_APP')
  server.switches.fail('/api/app/payment/info/query')
  expect(await payAgain([order.orderNo], false)).toBe('unknown')
  expect(feedback.shown?.text).toBe('支付结果异常，请稍后在订单中查看')
})

it('asks where the answer to a payment from the balance got lost', async () => {
  payments.selectChannel('BALANCE_PAY')
  const { mall } = server.world
  const trade = mall.orders.payAgain('1001', [order.orderNo])
  mall.payments.settle(trade, 'BALANCE_PAY')
  server.switches.cut('/api/app/payment/info/unifiedPay')
  expect(await payments.pay(trade.tradeNo)).toBe('paid')
})

it('pays nothing without a choice, unless nothing is left to pay', async () => {
  expect(await payAgain([order.orderNo], false)).toBe('cancelled')
  expect(feedback.shown?.text).toBe('请选择支付方式')
  expect(await payAgain([order.orderNo], true)).toBe('failed')
  expect(feedback.shown?.text).toBe('订单还有未付金额，请选择支付方式')
  order.payFen = 0
  expect(await payAgain([order.orderNo], true)).toBe('paid')
})

it.each([
  [true, 'paid'],
  [false, 'failed'],
])('asks the server after the cashier (paid there: %s)', async (isPaid, result) => {
  payments.selectChannel('LAKALA_PAY')
  const paying = payAgain([order.orderNo], false)
  await vi.waitUntil(() => nav.stack.length === 3)
  if (isPaid) server.world.mall.orders.pay(order, 'LAKALA_PAY')
  nav.back()
  nav.back()
  expect(await paying).toBe(result)
})

it.each([
  ['wxpay', 'paid', { success: true, message: '支付成功' }],
  ['wxpay', 'cancelled', { success: false, message: '取消支付' }],
  ['wxpay', 'silent', { success: false, message: '支付超时' }],
  ['alipay', 'paid', { success: true, message: '支付成功' }],
  ['alipay', 'cancelled', { success: false, message: '支付失败' }],
  ['cash', 'paid', { success: false, message: '暂不支持此方式支付' }],
])('tells a mini-program what came of %s, %s', async (provider, outcome, answer) => {
  willTap(outcome)
  const { tradeNo } = server.world.mall.orders.payAgain('1001', [order.orderNo])
  const channel = provider === 'alipay' ? 'ALIPAY_APP' : 'WECHAT_APP'
  const { params } = await Apis.paymentInfoUnifiedPay({ channel, payType: 'APP', tradeNo })
  expect(await miniPay({ provider, ...params })).toEqual(answer)
})

const call = { targetUserId: '1002', targetName: '', targetAvatar: '', callType: 'audio' } as const

it.each(['WECHAT_APP', 'ALIPAY_APP', 'LAKALA_PAY', 'mini-program'])(
  'opens the window of %s when a call that was taken meanwhile is over',
  async (channel) => {
    const page = nav.topPage
    const { tradeNo } = server.world.mall.orders.payAgain('1001', [order.orderNo])
    void nav.to('/call', call)
    if (channel === 'mini-program') {
      const { params } = await Apis.paymentInfoUnifiedPay({ channel: 'WECHAT_APP', payType: 'APP', tradeNo })
      void miniPay({ provider: 'wxpay', ...params })
    } else {
      payments.selectChannel(channel)
      void payments.pay(tradeNo)
    }
    await new Promise((resolve) => setTimeout(resolve, 100))
    expect(nav.top!.name).toBe('/call')
    nav.back()
    await vi.waitUntil(() => nav.top!.kind === 'screen')
    expect(nav.topPage).toBe(page)
  },
)

it('opens no window for somebody who was signed out during the call', async () => {
  willTap('paid')
  void nav.to('/call', call)
  payments.selectChannel('WECHAT_APP')
  const paying = payAgain([order.orderNo], false)
  await new Promise((resolve) => setTimeout(resolve, 100))
  await find(LoginSession).signOut()
  expect(await paying).toBe('failed')
})

it('says which payment app the phone lacks', async () => {
  server.world.installedApps.clear()
  payments.selectChannel('ALIPAY_APP')
  expect(await payAgain([order.orderNo], false)).toBe('failed')
  expect(feedback.shown?.text).toBe('请安装支付宝')
  expect(await miniPay({ provider: 'wxpay' })).toEqual({ success: false, message: '请安装微信' })
})
