import { journey } from '@tests/journey'
import { swipe } from '@tests/swipe'
import { readToast } from '@tests/toasts'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

journey('from the feed into the cart', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('button', { name: '加入购物车' }).first().tap()
  await page.getByRole('button', { name: '添加购物车' }).tap()
  await readToast(page, '添加购物车成功')
  await page.getByRole('button', { name: '购物车', exact: true }).getByText('1').waitFor()
})

journey('quick changes of tab end at the goods of the last one', async ({ openApp, server }) => {
  const page = await openApp()
  await page.getByRole('tab', { name: '服饰' }).waitFor()
  const release = server.switches.hold('/api/app/mall')
  for (const name of ['服饰', '鞋靴', '箱包']) await page.getByRole('tab', { name }).tap()
  release()
  // The tab before it stays beside it until nothing else is to be done.
  const last = page.getByRole('tabpanel').last()
  await last.getByText('实时销量榜').waitFor()
  const { catalogue } = server.world.mall
  const bags = catalogue.categories.find(({ name }) => name === '箱包')!
  await last.getByText(catalogue.ranking(bags.id)[0]!.goods.seed.name).first().waitFor()
})

journey('pulling down brings what is new', async ({ openApp, server }) => {
  const page = await openApp()
  const venue = server.world.mall.catalogue.venues.find(({ seed }) => seed.featured)!
  await page.getByText(venue.seed.name).waitFor()
  Object.assign(venue, { seed: { ...venue.seed, name: '今天的新活动' } })
  await swipe(page, 400)
  await page.getByText('今天的新活动').waitFor()
})

journey('a finger moves the page also where it touches the ranking', async ({ openApp }) => {
  const page = await openApp()
  await page.getByRole('tab', { name: '服饰' }).tap()
  const ranking = page.getByText('实时销量榜')
  const { y } = (await ranking.boundingBox())!
  expect(y).toBeLessThan(500)
  await swipe(page, -200)
  expect((await ranking.boundingBox())!.y).toBeLessThan(y - 100)
})

journey('a start without a network fills itself when the network comes', async ({ openApp }) => {
  const page = await openApp()
  await page.addInitScript(() => {
    let isOnline = false
    Object.defineProperty(Navigator.prototype, 'onLine', { get: () => isOnline })
    addEventListener('online', () => {
      isOnline = true
    })
  })
  await page.reload()
  await page.getByText('页面加载失败，请检查网络').waitFor()
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await page.getByRole('tab', { name: '精选' }).waitFor()
  await page.getByRole('button', { name: '年中囤货节' }).waitFor()
})

journey('the group on the home tab opens without a network, and says when it can’t', async ({ openApp }) => {
  const page = await openApp('小明')
  const card = page.getByRole('button', { name: '我也来说说～' })
  await page.route(/enterSpeakGroup/, (route) => route.abort())
  await page.reload()
  await card.tap()
  await readToast(page, '进入群聊失败')

  await page.unroute(/enterSpeakGroup/)
  const chat = page.getByText('言叙叙(2)', { exact: true })
  // Most browsers never ask again for what has failed once. There the page opens anew, and a tap may come too early.
  await expect
    .poll(async () => {
      await card.tap({ timeout: 500 }).catch(() => {})
      return chat.isVisible()
    })
    .toBe(true)
  await page.goBack()
  const arrival = page.waitForEvent('requestfinished', (request) => /enterSpeakGroup.*js/.test(request.url()))
  await page.reload()
  await arrival
  await page.context().setOffline(true)
  await card.tap()
  await chat.waitFor()
})

/** Turns the banners until this one shows, then taps it. */
async function tapBanner(page: Page, name: string) {
  const banner = page.getByRole('button').filter({ has: page.locator('img[src*="/media/banner/"]') })
  const shown = () => banner.getAttribute('aria-label')
  await page.mouse.move(180, 160)
  for (let former = await shown(); former !== name; former = await shown()) {
    await page.mouse.wheel(300, 0)
    // Another turn that comes late would move the banner away from the finger. While a page slides away, none comes.
    await expect
      .poll(shown, { timeout: 3000 })
      .not.toBe(former)
      .catch(() => {})
    // The banners only turn again after the wheel has rested for a moment.
    await page.waitForTimeout(400)
  }
  await banner.tap()
}

journey('banners lead to a venue, a web page and a mini-program', async ({ openApp, moveClock }) => {
  const page = await openApp('小明')
  await tapBanner(page, '拾月初秋衣橱')
  await page.getByText('会场规则').waitFor()
  await page.getByRole('button', { name: '拾月·初秋衣橱' }).tap()
  await page.getByText('拾月是三位裁缝的工作室').waitFor()
  await page.goBack()
  await page.goBack()
  await moveClock(400)

  // A mouse can drag the banners as a finger does. That must not open one.
  await page.mouse.move(330, 160)
  await page.mouse.down()
  await page.mouse.move(180, 160)
  await page.mouse.move(60, 160)
  await page.mouse.up()
  await page.getByRole('button', { name: '换季护肤指南' }).tap()
  const article = page.frameLocator('iframe[title="换季护肤指南"]')
  await article.getByText('第一步').waitFor()
  await page.goBack()
  await moveClock(400)

  await tapBanner(page, '灵气分红池')
  await page.locator('iframe').waitFor()
})

journey('a web page goes back by its bar, and the back key leaves it', async ({ openApp, moveClock }) => {
  const page = await openApp('小明')
  const enter = async () => {
    await tapBanner(page, '换季护肤指南')
    const web = page.frameLocator('iframe')
    for (const step of ['#1', '?2', '?3']) {
      await web.locator('h1').evaluate((title, step) => {
        title.innerHTML = `<a href="${step}">${step}</a>`
      }, step)
      await web.getByText(step, { exact: true }).tap()
      await web.getByText('换季护肤指南').or(web.getByText(step)).first().waitFor()
      await moveClock(300)
    }
  }
  await enter()
  const address = () => page.frames()[1]!.url().split('/').at(-1)
  const back = page.getByRole('button', { name: '返回' })
  for (const expected of ['care?2', 'care#1', 'care']) {
    await back.tap()
    await expect.poll(address).toBe(expected)
  }
  await back.tap()
  await page.getByRole('navigation').waitFor()
  await moveClock(400)

  await enter()
  await page.goBack()
  await page.getByRole('navigation').waitFor()
})
