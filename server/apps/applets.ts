import type { FastifyRequest } from 'fastify'
import { renderSVG } from 'uqr'
import { aliPayBody, weChatParams } from '../api/mall/paymentRoutes'
import type { Door } from '../startServer'
import { own } from '../world/own'
import type { World } from '../world/World'
import { html, page, raw } from './page'

const TITLES: Record<string, string> = { garden: '灵气花园', 'dividend-pool': '灵气分红池' }

type AppletRequest = FastifyRequest<{
  Params: { id: string }
  Querystring: { path?: string; query?: string }
}>

/**
 * The store of mini-programs. Each shows with what it was opened, and has a button for everything that the
 * application does for mini-programs.
 */
export const applets: Door = (app, local) => {
  app.post('/applets/bill', ({ body }: FastifyRequest<{ Body: string }>, reply) => {
    reply.header('access-control-allow-origin', '*')
    return billOf(body, local.world)
  })

  app.get('/applets/:id', ({ params: { id }, query }: AppletRequest, reply) => {
    reply.type('text/html; charset=utf-8')
    const { path = '', query: text = '' } = query
    const title = own(TITLES, id) ?? '小程序'
    const introduction = {
      appId: id,
      appTitle: title,
      appAvatar: `/media/applet/${id}.svg`,
      params: { desc: `${title}，等你一起来` },
      appStartParams: { path },
    }
    return page(
      title,
      'plain',
      html`<style>
          dl { display: grid; grid-template-columns: auto 1fr; gap: 8px 16px; margin: 24px 0; padding: 16px; border-radius: 12px;
            text-align: left; background: #fff }
          dt { color: #888 } dd { margin: 0; overflow-wrap: anywhere }
          details svg { width: 200px }
          output { display: block; min-height: 48px; padding: 12px; color: #888 }
        </style>
        <h1>${title}</h1>
        <p class="shop" id="hello">你好</p>
        <dl><dt>编号</dt><dd>${id}</dd><dt>页面</dt><dd>${path || '首页'}</dd><dt>参数</dt><dd>${text || '无'}</dd></dl>
        <button class="main" data-call="transferToFriend" data-params='{"id":"gift-1"}'>转赠好友</button>
        <button data-call="redEnvelope" data-params='{"shareCode":"RED-1"}'>发红包</button>
        <button data-pay="wxpay">微信支付</button>
        <button data-pay="alipay">支付宝支付</button>
        <button data-call="contactCustomerService" data-params="{}">联系客服</button>
        <details><summary>小程序码</summary>${raw(renderSVG(`mp://${id}:SHARE-1`))}</details>
        <output></output>
        <script>
          const waiting = new Map()
          let last = 0
          const call = (name, params) => new Promise((resolve) => {
            waiting.set(++last, resolve)
            parent.postMessage({ type: 'call', id: last, name, params }, '*')
          })
          addEventListener('message', ({ source, data }) => source === parent && waiting.get(data.id)?.(data))
          parent.postMessage({ type: 'applet', applet: ${raw(JSON.stringify(introduction).replaceAll('<', '\\u003c'))} }, '*')
          const user = call('getUserInfo').then(({ result }) => result)
          user.then((user) => {
            if (user) document.getElementById('hello').textContent = '你好，' + user.nickName
          })
          const show = ({ result, error }) => {
            document.querySelector('output').textContent =
              error ?? (result.success ? '已完成' : result.message ?? '已取消')
          }
          for (const button of document.querySelectorAll('[data-call]'))
            button.onclick = async () => show(await call(button.dataset.call, JSON.parse(button.dataset.params)))
          for (const button of document.querySelectorAll('[data-pay]')) button.onclick = async () => {
            const provider = button.dataset.pay
            const answer = await fetch('/applets/bill', { method: 'POST', body: (await user)?.token ?? '' })
            const bill = await answer.json()
            show(bill ? await call('payment', { provider, ...bill[provider] }) : { error: '没有待付款的订单' })
          }
        </script>`,
    )
  })
}

/** The payment that a mini-program's own server signs for its user: here for an order that isn't paid yet. */
function billOf(token: string, world: World) {
  const userId = world.sessions.byToken(token)?.userId
  const { orders, payments } = world.mall
  const order = userId && orders.of(userId).find(({ status }) => status === 'WAIT_FOR_PAY')
  if (!order) return null
  const trade = orders.payAgain(userId, [order.orderNo])
  const bill = (channel: string) => payments.bill(trade, channel).id
  return {
    wxpay: weChatParams(bill('WECHAT_APP'), world),
    alipay: { body: aliPayBody(bill('ALIPAY_APP'), world) },
  }
}
