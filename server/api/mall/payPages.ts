import * as z from 'zod/mini'
import { html, page, raw } from '../../apps/page'
import type { Door } from '../../startServer'
import { type Bill, channels } from '../../world/mall/Payments'
import { Refusal } from '../../world/Refusal'
import type { World } from '../../world/World'
import { read } from '../route'
import { yuan } from './views'

/**
 * Stand-ins for what takes money outside the application. The person chooses what happens; it is settled here
 * first, and only then does the page tell the window around it:
 *
 * - The payment apps, opened with the parameters that the server signed: `/pay/app/wechat?appid=…&sign=…` and
 *   `/pay/app/alipay?<order text>`. Each ends with the message `{ type: 'payment', response }`, in which `response`
 *   is what the app's SDK would answer, or null when the person comes back without an answer.
 * - The hosted cashier, `/pay/counter/<bill>`. It speaks through script channels: `window.<channel>.postMessage(text)`
 *   where a web view offers them, else the message `{ type: 'channel', channel, message }`.
 */
export const payPages: Door = (app, local) => {
  app.addContentTypeParser(
    'application/x-www-form-urlencoded',
    { parseAs: 'string' },
    async (_: unknown, body: string) => Object.fromEntries(new URLSearchParams(body)),
  )
  app.addHook('onSend', async (_, reply) => void reply.type('text/html; charset=utf-8'))
  app.setErrorHandler((error, _, reply) => {
    if (!(error instanceof Refusal)) throw error
    return reply.send(page('支付', 'plain', html`<h1>${error.message}</h1>`))
  })

  app.get<{ Querystring: Record<string, string> }>('/pay/app/wechat', ({ query }) => {
    const bill = signedBill({ package: 'Sign=WXPay', ...query }, query.prepayid, local.world)
    return appPage(bill, 'wechat', local.world)
  })
  app.get<{ Querystring: Record<string, string> }>('/pay/app/alipay', ({ query }) =>
    appPage(signedBill(query, query.biz_content, local.world), 'alipay', local.world),
  )
  app.get<{ Params: { bill: string } }>('/pay/counter/:bill', ({ params, protocol, host }) =>
    counterPage(billOf(params.bill, local.world), local.world, `${protocol}://${host}`),
  )
  app.get<{ Params: { bill: string } }>('/pay/bill/:bill/status', ({ params }, reply) => {
    // The cashier's page runs in a sandboxed frame, which has no origin.
    reply.header('access-control-allow-origin', '*')
    return local.world.mall.payments.status(billOf(params.bill, local.world).trade)
  })
  app.post<{ Params: { bill: string } }>('/pay/bill/:bill', ({ params, body }) => {
    const { outcome, from } = read(choice, body)
    const bill = billOf(params.bill, local.world)
    if (outcome === 'paid' || outcome === 'paidSilently') {
      local.world.mall.payments.settle(bill.trade, bill.channel)
    }
    return from === 'counter' ? counterPage(bill, local.world, '') : endPage(outcome, from)
  })
}

const outcomes = {
  paid: { weChat: 0, aliPay: '9000', code: '10000' },
  cancelled: { weChat: -2, aliPay: '6001', code: '' },
  failed: { weChat: -1, aliPay: '4000', code: '40004' },
  paidSilently: undefined,
  silent: undefined,
} as const

type Outcome = keyof typeof outcomes

const choice = z.object({
  outcome: z.enum(Object.keys(outcomes) as [Outcome, ...Outcome[]]),
  from: z.enum(['wechat', 'alipay', 'counter']),
})

function billOf(id: string, { mall }: World): Bill {
  const bill = mall.payments.billById(id)
  if (!bill) throw new Refusal('订单不存在')
  return bill
}

function signedBill(query: Record<string, string>, id = '', world: World): Bill {
  if (!world.mall.payments.isSigned(query)) throw new Refusal('签名错误')
  return billOf(id, world)
}

const button = (bill: Bill, from: string, outcome: Outcome, text: string, kind = '') =>
  html`<form method="post" action="/pay/bill/${bill.id}">
    <input type="hidden" name="from" value="${from}">
    <button class="${kind}" name="outcome" value="${outcome}">${text}</button>
  </form>`

const amount = (bill: Bill, { mall }: World) =>
  html`<p class="shop">萤伴商城</p><p class="amount"><small>¥</small>${yuan(mall.payments.amountFen(bill.trade)).toFixed(2)}</p>`

function appPage(bill: Bill, app: 'wechat' | 'alipay', world: World): string {
  world.mall.payments.check(bill.trade)
  return page(
    app === 'wechat' ? '微信支付' : '支付宝',
    app,
    html`${amount(bill, world)}
      ${button(bill, app, 'paid', '立即支付', 'main')}
      ${button(bill, app, 'cancelled', '取消')}
      <details><summary>模拟其他结果</summary>
        ${button(bill, app, 'failed', '支付失败')}
        ${button(bill, app, 'paidSilently', '已付款，但不返回结果')}
        ${button(bill, app, 'silent', '未付款，也不返回结果')}
      </details>`,
  )
}

/** What the SDK hands to the application that opened it. */
function response(outcome: Outcome, from: string) {
  const told = outcomes[outcome]
  if (!told) return null
  if (from === 'wechat') return { errCode: told.weChat }
  const answer = { alipay_trade_app_pay_response: { code: told.code } }
  return { resultStatus: told.aliPay, result: told.code && JSON.stringify(answer) }
}

function endPage(outcome: Outcome, from: 'wechat' | 'alipay'): string {
  const titles = {
    paid: '支付成功',
    cancelled: '已取消',
    failed: '支付失败',
    paidSilently: '支付成功',
    silent: '已返回',
  }
  const message = JSON.stringify({ type: 'payment', response: response(outcome, from) })
  return page(
    titles[outcome],
    from,
    html`<h1>${titles[outcome]}</h1><p class="shop">正在返回萤伴…</p>
      <script>setTimeout(() => parent.postMessage(${raw(message)}, '*'), 600)</script>`,
  )
}

function counterPage(bill: Bill, world: World, origin: string): string {
  const isPaid = world.mall.payments.status(bill.trade) === 'PAID'
  const order = { app_id: 'local-app', method: 'alipay.trade.app.pay', biz_content: bill.id }
  const aliPay = new URLSearchParams({ ...order, sign: world.mall.payments.sign(order) })
  const ways = {
    jumpAlipay: JSON.stringify({ url: `${origin}/pay/app/alipay?${aliPay}` }),
    jumpWxApplet: JSON.stringify({ userName: 'gh_local_pay', path: `pages/pay?bill=${bill.id}` }),
    navigateBack: isPaid ? 'paid' : 'cancelled',
  }
  const way = (channel: keyof typeof ways, text: string, kind = '') =>
    html`<button class="${kind}" data-channel="${channel}" data-message="${ways[channel]}">${text}</button>`
  return page(
    channels.find(({ id }) => id === bill.channel)?.name ?? '收银台',
    'counter',
    html`${isPaid ? html`<h1>支付成功</h1>` : ''}${amount(bill, world)}
      ${
        isPaid
          ? way('navigateBack', '返回商家', 'main')
          : html`${button(bill, 'counter', 'paid', '银行卡支付', 'main')}
            ${way('jumpAlipay', '支付宝支付')}${way('jumpWxApplet', '微信支付')}${way('navigateBack', '取消支付')}`
      }
      <script>
        for (const button of document.querySelectorAll('[data-channel]')) button.onclick = () => {
          const { channel, message } = button.dataset
          if (window[channel]?.postMessage) window[channel].postMessage(message)
          else parent.postMessage({ type: 'channel', channel, message }, '*')
          // Another application takes the payment. This page asks the server until it is paid.
          if (channel !== 'navigateBack') setInterval(showWhenPaid, 1000)
        }
        async function showWhenPaid() {
          const status = await (await fetch('/pay/bill/${bill.id}/status')).text()
          if (status === 'PAID') location.replace('/pay/counter/${bill.id}')
        }
      </script>`,
  )
}
