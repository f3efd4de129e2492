import { beforeEach, expect, it } from 'vitest'
import { Apis } from '@/app/api/Apis'
import { Http } from '@/app/api/Http'
import { server } from '../../../tests/support/server'

beforeEach(() => Http.changeAuth(server.world.sessions.start('1001').token))

interface UnifiedPay {
  channel: string
  params: Record<string, string>
}
interface PaymentResult {
  paid: boolean
  status: string
}

/** The unpaid order that 小明 has from the start, ready to be paid. */
async function tradeToPay() {
  const [order] = (await Apis.orderInfoPage({ page: 1, size: 10, orderStatus: 1 })).list
  return Apis.orderInfoCreate({ orderNoList: [order!.orderNo], rePay: true })
}

const unifiedPay = async (tradeNo: string, channel: string, payType: string) =>
  (await Apis.paymentInfoUnifiedPay({ tradeNo, channel, payType })) as UnifiedPay

const result = async (tradeNo: string) =>
  (await Http.get('/app/payment/info/query', { query: { tradeNo }, cache: false })).data as PaymentResult

/** Opens a payment app's page and taps a choice. Gives what the page tells the application. */
async function choose(address: string, outcome: string, from: string) {
  const shown = await (await fetch(server.url + address)).text()
  const form = /action="([^"]+)"/.exec(shown)?.[1]
  if (!form) return shown
  const body = new URLSearchParams({ outcome, from })
  const end = await (await fetch(server.url + form, { method: 'POST', body })).text()
  return JSON.parse(/postMessage\((\{.*\}), '\*'\)/.exec(end)![1]!).response
}

const weChat = (params: Record<string, string>, outcome: string) =>
  choose(`/pay/app/wechat?${new URLSearchParams(params)}`, outcome, 'wechat')

it.each([
  ['paid', { errCode: 0 }, 'PAID'],
  ['cancelled', { errCode: -2 }, 'WAIT'],
  ['failed', { errCode: -1 }, 'WAIT'],
  ['silent', null, 'WAIT'],
  ['paidSilently', null, 'PAID'],
])('settles a WeChat payment that is %s before it answers', async (outcome, response, status) => {
  const tradeNo = await tradeToPay()
  const { params } = await unifiedPay(tradeNo, 'WECHAT_APP', 'APP')
  expect(await weChat(params, outcome)).toEqual(response)
  expect(await result(tradeNo)).toEqual({ paid: status === 'PAID', status })
})

it('takes only what the server signed', async () => {
  const { params } = await unifiedPay(await tradeToPay(), 'WECHAT_APP', 'APP')
  expect(await weChat({ ...params, partnerid: 'other' }, 'paid')).toContain('签名错误')
})

it('answers an Alipay payment as its SDK does', async () => {
  const tradeNo = await tradeToPay()
  const { params } = await unifiedPay(tradeNo, 'ALIPAY_APP', 'APP')
  const answer = await choose(`/pay/app/alipay?${params.body}`, 'paid', 'alipay')
  expect(JSON.parse(answer.result).alipay_trade_app_pay_response.code).toBe('10000')
  expect(await result(tradeNo)).toMatchObject({ paid: true })
})

it('pays once: from the balance as far as it reaches, never for nothing, never for others', async () => {
  const tradeNo = await tradeToPay()
  await expect(unifiedPay(tradeNo, 'ZERO_PAY', 'FREE')).rejects.toThrow('订单还有未付金额')
  const trade = server.world.mall.orders.tradeByNo('1001', tradeNo)!
  const { payFen } = trade.orders[0]!
  await expect(unifiedPay(tradeNo, 'BALANCE_PAY', 'BALANCE')).rejects.toThrow('余额不足')
  const gift = { amount: payFen, title: '', bizType: '', orderNo: '' }
  server.world.members.balance.add('1001', gift)
  const balance = server.world.members.balanceOf('1001')

  Http.changeAuth(server.world.sessions.start('1002').token)
  await expect(unifiedPay(tradeNo, 'BALANCE_PAY', 'BALANCE')).rejects.toThrow('订单不存在')
  expect(await result(tradeNo)).toEqual({ paid: false, status: 'NOT_FOUND' })

  Http.changeAuth(server.world.sessions.start('1001').token)
  await unifiedPay(tradeNo, 'BALANCE_PAY', 'BALANCE')
  await expect(unifiedPay(tradeNo, 'BALANCE_PAY', 'BALANCE')).rejects.toThrow('订单已支付')
  expect(server.world.members.balanceOf('1001')).toBe(balance - payFen)
})
