/*
 * Serves pages that stand in for WeChat. The share page runs in a frame: it listens for content
 * from its parent, then posts "ready", shows what arrives and posts back the code of the pressed
 * button, 0 for sent or -2 for cancelled. The service page is a chat that lives in the browser
 * alone. The mini-program page finds a bill in the path it is given and offers a form that posts
 * the outcome, paid or cancelled, to that bill's address.
 */
import type { FastifyRequest } from 'fastify'
import type { Door } from '../startServer'
import { html, page, raw } from './page'

/**
 * These go through raw() and are not escaped, so a name must hold no markup. The icon takes
 * name[0], a single UTF-16 unit, which would cut an emoji in half. Whichever row is pressed, the
 * answer is the same code 0.
 */
const FRIENDS = ['文件传输助手', '妈妈', '周末爬山群', '老同学']

/**
 * This lands in the body, after the style element of page(). Where selectors weigh the same the
 * later one wins, so h1 is 18px here and not 22px.
 */
const styles = raw(`<style>
  body.wechat { padding: 16px 0; text-align: left }
  h1 { padding: 0 16px; font-size: 18px }
  .row { display: flex; align-items: center; gap: 12px; width: 100%; max-width: none; height: 60px; margin: 0; padding: 0 16px;
    border-radius: 0; border-bottom: 1px solid #f0f0f0; text-align: left }
  .row i { width: 40px; height: 40px; border-radius: 6px; color: #fff; font-style: normal; line-height: 40px; text-align: center;
    background: var(--colour) }
  .card { margin: 16px; padding: 16px; border-radius: 12px; background: #fff; overflow-wrap: anywhere }
  .card img, .card video { display: block; max-width: 100%; max-height: 240px; border-radius: 8px }
  .card small { display: block; color: #888 }
  .actions { padding: 0 16px; text-align: center }
  .says { width: fit-content; max-width: 75%; margin: 12px 16px; padding: 10px 14px; border-radius: 8px; background: #fff }
  .says.me { margin-left: auto; background: #95ec69 }
  form.line { position: fixed; inset: auto 0 0; display: flex; gap: 8px; padding: 10px; background: #f0f0f0 }
  form.line input { flex: 1; min-width: 0; padding: 0 12px; border: 0; border-radius: 8px; font: inherit }
  form.line button { width: 72px; height: 40px; margin: 0; color: #fff; background: var(--colour) }
</style>`)

/** In place of the WeChat application: sharing to a chat or Moments, customer service, a mini-program. */
export const weChat: Door = (app) => {
  // The handlers return strings, which Fastify would label as plain text, and the browser would
  // then show the source. The hook resolves to undefined, which leaves the payload as it is.
  app.addHook('onSend', async (_, reply) => void reply.type('text/html; charset=utf-8'))
  // Any other target, or none, gives the list of chats.
  app.get('/apps/wechat/share', ({ query }: FastifyRequest<{ Querystring: { target?: string } }>) =>
    sharePage(query.target === 'moments'),
  )
  app.get('/apps/wechat/service', servicePage)
  app.get(
    '/apps/wechat/mini_program',
    ({ query }: FastifyRequest<{ Querystring: { userName?: string; path?: string } }>) =>
      miniProgramPage(query),
  )
}

/** The content comes as a message once the page has said that it is ready. */
const sharePage = (isMoments: boolean) =>
  page(
    isMoments ? '发表到朋友圈' : '发送给',
    'wechat',
    html`${styles}<h1>${isMoments ? '发表到朋友圈' : '选择一个聊天'}</h1>
      <div class="card" id="content">…</div>
      ${
        isMoments
          ? html`<div class="actions"><button class="main" data-code="0">发表</button></div>`
          : raw(
              FRIENDS.map(
                (name) => `<button class="row" data-code="0"><i>${name[0]}</i>${name}</button>`,
              ).join(''),
            )
      }
      <div class="actions"><button data-code="-2">取消</button></div>
      <script>
        const box = document.getElementById('content')
        const add = (tag, set) => box.append(Object.assign(document.createElement(tag), set))
        addEventListener('message', ({ source, data }) => {
          if (source !== parent) return
          box.textContent = ''
          if (data.picture) add('img', { src: URL.createObjectURL(data.picture) })
          if (data.coverUrl) add('img', { src: data.coverUrl })
          add('div', { textContent: data.text ?? data.title ?? '' })
          if (data.description) add('small', { textContent: data.description })
          if (data.url) add('small', { textContent: data.url })
        })
        parent.postMessage({ type: 'ready' }, '*')
        for (const button of document.querySelectorAll('[data-code]')) button.onclick = () =>
          parent.postMessage({ type: 'share', response: { errCode: Number(button.dataset.code) } }, '*')
      </script>`,
  )

/**
 * Nothing typed here reaches the server: the submit is prevented, blank input is dropped, and the
 * same canned reply follows each message after 800 ms. Messages are set as textContent, so markup
 * in them shows as text.
 */
const servicePage = () =>
  page(
    '微信客服',
    'wechat',
    html`${styles}<h1>萤伴客服</h1>
      <div id="chat"><p class="says">您好，这里是萤伴客服，请问有什么可以帮您？</p></div>
      <form class="line"><input name="text" placeholder="请输入" autocomplete="off"><button>发送</button></form>
      <script>
        const chat = document.getElementById('chat')
        const say = (textContent, me) =>
          chat.append(Object.assign(document.createElement('p'), { textContent, className: me ? 'says me' : 'says' }))
        document.forms[0].onsubmit = (event) => {
          event.preventDefault()
          const { text } = event.target.elements
          if (!text.value.trim()) return
          say(text.value, true)
          text.value = ''
          setTimeout(() => say('已收到，正在为您转接人工客服。'), 800)
        }
      </script>`,
  )

/** The cashier's mini-program takes the bill that its path names. */
function miniProgramPage({ userName = '', path = '' }: { userName?: string; path?: string }) {
  // Takes the word characters after "bill=", wherever it stands among the parameters:
  // "pages/pay?from=app&bill=42" gives "42", while "bill=a-b" gives just "a". With no match the
  // page shows the name and path without a payment form.
  const bill = /[?&]bill=(\w+)/.exec(path)?.[1]
  return page(
    '微信小程序',
    'wechat',
    html`${styles}<h1>微信小程序</h1>
      <div class="card">${userName}<small>${path}</small></div>
      ${
        bill
          ? html`<form class="actions" method="post" action="/pay/bill/${bill}">
              <input type="hidden" name="from" value="wechat">
              <button class="main" name="outcome" value="paid">微信支付</button>
              <button name="outcome" value="cancelled">取消</button>
            </form>`
          : ''
      }`,
  )
}
