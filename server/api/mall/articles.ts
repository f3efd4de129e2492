/*
 * Serves HTML for the shop: one fixed article on skin care, and a short description for each
 * product, built from its seed. The handlers return plain strings, and a hook gives them their
 * content type.
 */
import { html, page } from '../../apps/page'
import type { Door } from '../../startServer'
import { goodsSeed } from '../../world/mall/seeds/goods'

const care = html`<article>
  <img src="/media/banner/care.svg" alt="">
  <h1>换季护肤指南</h1>
  <p>早晚温差一大，脸颊就发红、起皮、紧绷？别急着换掉整套护肤品，先把步骤减下来。</p>
  <h2>第一步：洗得温和</h2>
  <img src="/media/goods/5503-0-1.svg" alt="">
  <p>早上用清水，晚上用氨基酸洁面。水温和手温差不多，打圈三十秒就够了。</p>
  <h2>第二步：补水要快</h2>
  <img src="/media/goods/5501-0-1.svg" alt="">
  <p>擦干后一分钟内上精华，趁皮肤还微微湿润，吸收得更好。</p>
  <h2>第三步：锁住水分</h2>
  <img src="/media/goods/5502-0-1.svg" alt="">
  <p>积雪草面霜薄薄两层，比厚厚一层更舒服。鼻翼和嘴角可以多停一会儿。</p>
</article>`

/** Pages of the shop that the application shows in its web view or reads as a description. */
export const articles: Door = (app) => {
  // Only undefined brings up the page that says nothing was found. The description route passes it
  // when `goodsSeed` knows no such id.
  const send = (text: string | undefined) => text ?? page('萤伴', 'plain', html`<h1>页面不存在</h1>`)
  // Fastify would label a returned string as plain text. `void` makes the hook resolve to
  // undefined, which leaves the body as it is.
  app.addHook('onSend', async (_, reply) => void reply.type('text/html; charset=utf-8'))

  app.get('/mall/article/care', () => page('换季护肤指南', 'plain', care))

  app.get<{ Params: { id: string } }>('/mall/description/:id', ({ params }) => {
    const seed = goodsSeed(params.id)
    return send(
      seed &&
        html`<h3>${seed.name}</h3><p>${seed.subTitle}。</p>
          <p>${seed.brand}的每一件商品都经过三道检验：选料、成品、出库。收到后如有任何问题，七天内都可以退换。</p>`
          .text,
    )
  })
}
