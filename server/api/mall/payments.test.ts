import { server } from '@tests/server'
import { tapInPayApp } from '@tests/tapInPayApp'
import { beforeEach, expect, it } from 'vitest'
import { Apis } from '@/api/Apis'
import { Http } from '@/api/Http'

beforeEach(() => Http.changeAuth(server.world.sessions.start('1001').token))

/** The unpaid order that 小明 has from the start, ready to be paid. */
async function tradeToPay() {
  const [order] = (await Apis.orderInfoPage({ page: 1, size: 10, orderStatus: 1 })).list
  return Apis.orderInfoCreate({ orderNoList: [order!.orderNo], rePay: true })
}

async function unifiedPay(tradeNo: string, channel: string, payType: string) {
  const { params } = await Apis.paymentInfoUnifiedPay({ tradeNo, channel, payType })
  return { params: params as Record<string, string> }
}

const result = (tradeNo: string) => Apis.paymentInfoQuery({ tradeNo })

const weChat = (params: Record<string, string>, outcome: string) =>
  tapInPayApp(`/pay/app/wechat?${new URLSearchParams(params)}`, outcome)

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

it('takes no outcome that it doesn’t know', async () => {
  const { params } = await unifiedPay(await tradeToPay(), 'WECHAT_APP', 'APP')
  for (const body of ['outcome=free&from=wechat', '']) {
    const headers = { 'content-type': 'application/x-www-form-urlencoded' }
    const answer = await fetch(`${server.url}/pay/bill/${params.prepayid}`, { method: 'POST', headers, body })
    expect([answer.status, await answer.text()]).toEqual([200, expect.stringContaining('参数错误')])
  }
})

it('answers an Alipay payment as its SDK does', async () => {
  const tradeNo = await tradeToPay()
  const { params } = await unifiedPay(tradeNo, 'ALIPAY_APP', 'APP')
  const answer = await tapInPayApp(`/pay/app/alipay?${params.body}`, 'paid')
  expect(JSON.parse(answer.result).alipay_trade_app_pay_response.code).toBe('10000')
  expect(await result(tradeNo)).toMatchObject({ paid: true })
})

it('pays once: from the balance as far as it reaches, never for nothing, never for others', async () => {
  const tradeNo = await tradeToPay()
  await expect(unifiedPay(tradeNo, 'ZERO_PAY', 'FREE')).rejects.toThrow('订单还有未付金额')
  const trade = server.world.mall.orders.tradeByNo('1001', tradeNo)!
  const { payFen } = trade.orders[0]!
  await expect(unifiedPay(tradeNo, 'BALANCE_PAY', 'BALANCE')).rejects.toThrow('余额不足')
  const gift = {
    amount: payFen - server.world.members.balanceOf('1001'),
    title: '',
    bizType: '',
    orderNo: '',
  }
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
