import type { FastifyRequest } from 'fastify'
import type { Door } from '../startServer'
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
export const applets: Door = (app) => {
  app.get('/applets/:id', ({ params: { id }, query }: AppletRequest, reply) => {
    reply.type('text/html; charset=utf-8')
    const { path = '', query: text = '' } = query
    const title = TITLES[id] ?? '小程序'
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
          output { display: block; min-height: 48px; padding: 12px; color: #888 }
        </style>
        <h1>${title}</h1>
        <p class="shop" id="hello">你好</p>
        <dl><dt>编号</dt><dd>${id}</dd><dt>页面</dt><dd>${path || '首页'}</dd><dt>参数</dt><dd>${text || '无'}</dd></dl>
        <button class="main" data-call="transferToFriend" data-params='{"id":"gift-1"}'>转赠好友</button>
        <button data-call="redEnvelope" data-params='{"shareCode":"RED-1"}'>发红包</button>
        <button data-call="payment" data-params='{"provider":"balance"}'>支付</button>
        <button data-call="contactCustomerService" data-params="{}">联系客服</button>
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
          call('getUserInfo').then(({ result }) => {
            if (result) document.getElementById('hello').textContent = '你好，' + result.nickName
          })
          for (const button of document.querySelectorAll('[data-call]')) button.onclick = async () => {
            const { result, error } = await call(button.dataset.call, JSON.parse(button.dataset.params))
            document.querySelector('output').textContent = error ?? (result.success ? '已完成' : result.message ?? '已取消')
          }
        </script>`,
    )
  })
}
