import { enterChat } from '@tests/chatWalk'
import { journey } from '@tests/journey'
import { passTimeUntil } from '@tests/passTime'
import { untilKept } from '@tests/untilKept'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'

journey(
  'the application opens on its tabs, and its icon isn’t fetched with each step',
  async ({ openApp }) => {
    const page = await openApp()
    await page.getByRole('button', { name: '首页' }).waitFor()
    const icon = await page.request.get('/icon.svg')
    expect(icon.headers()['cache-control']).toBe('max-age=86400')
  },
)

journey('a phone that knows its user opens signed in', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('小明').waitFor()
})

journey('tabs are drawn while the first one rests, and open complete', async ({ openApp, moveClock }) => {
  const page = await openApp('小明')
  const tabs = [
    ['消息', page.getByRole('button', { name: '周末爬山' })],
    ['我的', page.getByRole('button', { name: '分红池' })],
  ] as const
  await passTimeUntil(moveClock, async () => (await page.locator('[data-place="away"]').count()) === 3)
  // What they show may still be on its way.
  for (const name of ['周末爬山', '分红池'])
    await page
      .locator('[data-place]')
      .getByRole('button', { name, includeHidden: true })
      .waitFor({ state: 'attached' })
  await page.context().setOffline(true)
  for (const [name, content] of tabs) {
    expect(await content.count()).toBe(0)
    await page.getByRole('button', { name }).tap()
    expect(await content.count()).toBe(1)
  }
  // The tabs lie one above the other, and a touch has to reach the shown one.
  await page.getByRole('button', { name: '首页' }).tap()
  await page.getByText('新鲜上架').tap()
})

journey('a tab that was drawn ahead opens as new as any other', async ({ openApp, server, moveClock }) => {
  const page = await openApp('小明')
  const answerAgain = server.switches.fail('/api/app/agent/skills')
  await passTimeUntil(moveClock, async () => (await page.locator('[data-place="away"]').count()) === 3)
  answerAgain()
  await page.getByRole('button', { name: 'Fen AI' }).tap()
  await page.getByText('写作助手').waitFor()

  server.world.accounts.all().find(({ nickName }) => nickName === '小明')!.nickName = '大明'
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('大明').waitFor()
})

journey('a phone without a network opens with its user and their chats', async ({ openApp }) => {
  const page = await openApp('小明')
  await untilKept(page)
  await page.getByRole('button', { name: '消息' }).tap()
  await page.getByText('周末爬山').waitFor()

  // The application fetches its pages ahead, one after the other. When this one is there, the settings are too.
  await page.locator('link[href*="UserCouponPage"]').first().waitFor({ state: 'attached' })

  await page.context().setOffline(true)
  await page.reload()
  await page.getByText('周末爬山').waitFor()
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('用户设置').tap()
  await page.getByText('账户安全').waitFor()
  const dictionaries = page.waitForResponse(/dict\/info\/data/)
  await page.context().setOffline(false)
  await dictionaries
})

journey(
  'a phone that was closed while it stored the application does so at the next start',
  async ({ openApp }) => {
    const page = await openApp()
    await untilKept(page)
    // The document comes last.
    await page.evaluate(async () => (await caches.open('version')).delete('/'))
    await page.reload()
    await untilKept(page)
    await page.context().setOffline(true)
    await page.reload()
    await page.getByRole('button', { name: '首页' }).waitFor()
  },
)

/** Deletes the files that a browser may delete by itself. */
async function forgetFiles(page: Page) {
  const browser = await page.context().newCDPSession(page)
  await browser.send('Network.clearBrowserCache')
  // What the page has in its memory goes with this switch, and with nothing else.
  for (const cacheDisabled of [true, false]) await browser.send('Network.setCacheDisabled', { cacheDisabled })
}

journey(
  'a phone whose network is silent opens with what it keeps',
  async ({ server, openApp, moveClock }) => {
    const page = await openApp('小明')
    await page.getByRole('button', { name: '消息' }).tap()
    await page.getByText('周末爬山').waitFor()
    await untilKept(page)
    await forgetFiles(page)
    server.switches.hold('/')
    // The next morning the login's token has expired.
    await moveClock(8 * 3600_000)
    const loaded = page.waitForEvent('load')
    void page.evaluate(() => location.reload())
    await loaded
    // The application waits for the network for a moment before it opens with the stored files.
    await passTimeUntil(moveClock, () => page.getByText('周末爬山').isVisible())
    await page.getByRole('button', { name: '我的' }).tap()
    await page.getByText('用户设置').waitFor()
  },
)

journey('a phone whose server is broken opens with what it keeps', async ({ server, openApp }) => {
  const page = await openApp('小明')
  await untilKept(page)
  server.switches.fail('/', { status: 502 })
  await page.reload()
  await page.getByRole('button', { name: '首页' }).waitFor()
})

journey(
  'a newer version opens once it has arrived, and only the one before it keeps its files',
  async ({ server, openApp }) => {
    const page = await openApp()
    await untilKept(page)
    const files = () =>
      page.evaluate(async () => (await (await caches.open('version')).keys()).map(({ url }) => url).sort())
    const newest = await files()
    // Makes the stored files look like an older version: another document with a list of its own, files that don't exist
    // any more, and one that is missing.
    await page.evaluate(async () => {
      const cache = await caches.open('version')
      const text = await (await cache.match('/'))!.text()
      const former = text.replace('<html', '<!-- src="/assets/former.js" --><html data-former')
      await cache.put('/', new Response(former, { headers: { 'content-type': 'text/html' } }))
      await cache.put('/assets/former.json', Response.json({ '/assets/former.js': null }))
      for (const file of ['former', 'older']) await cache.put(`/assets/${file}.js`, new Response())
      await cache.delete((await cache.keys()).find(({ url }) => url.includes('AgentChatPage'))!)
    })
    await forgetFiles(page)
    // The list is there already, and brings only small files with it.
    const complete = server.switches.fail('/assets/AgentChatPage', { status: 404 })
    await page.reload()
    expect(await page.locator('html[data-former]').count()).toBe(1)
    complete()
    const bring = server.switches.hold('/assets')
    await page.reload()
    expect(await page.locator('html[data-former]').count()).toBe(1)
    bring()
    // It may still be running somewhere.
    const former = `${server.url}/assets/former.js`
    await expect.poll(files).toEqual([...newest, former].sort())
    await page.reload()
    expect(await page.locator('html[data-former]').count()).toBe(0)
  },
)

journey('a call is answered although the server has a newer version meanwhile', async ({ openApp }) => {
  const [ming, hong] = [await openApp('小明'), await openApp('小红')]
  await enterChat(ming, '小红')
  await untilKept(hong)
  await hong.reload()
  await hong.route('**/assets/**', (route) => route.fulfill({ status: 404 }))
  await ming.getByRole('button', { name: '更多' }).tap()
  await ming.getByRole('button', { name: '音视频通话' }).tap()
  await ming.getByRole('dialog').getByText('语音通话').tap()
  await hong.getByRole('button', { name: '接听' }).tap()
  await hong.getByText('通话中').waitFor()
  await hong.getByRole('button', { name: '挂断' }).tap()
  await ming.getByText(/^通话时长 \d\d:\d\d$/).waitFor()
})

/** Takes the phone back to before its first start. */
async function forgetApp(page: Page) {
  await page.evaluate(async () => {
    for (const worker of await navigator.serviceWorker.getRegistrations()) await worker.unregister()
    await caches.delete('version')
  })
  await forgetFiles(page)
}

journey(
  'a first start whose files don’t arrive says so and goes on with the network',
  async ({ server, openApp, moveClock }) => {
    const page = await openApp()
    const goesOn = () => page.getByRole('button', { name: '首页' }).isVisible()
    for (const [file, goOn] of [
      ['script[type="module"]', () => page.getByRole('button', { name: '重新加载' }).tap()],
      ['link[rel="stylesheet"]', () => passTimeUntil(moveClock, goesOn)],
    ] as const) {
      await untilKept(page)
      await forgetApp(page)
      const address = await page
        .locator(file)
        .first()
        .evaluate((one) => one.getAttribute('src') ?? one.getAttribute('href')!)
      const mend = server.switches.cut(address)
      void page.evaluate(() => location.reload())
      await page.getByText('页面加载失败').waitFor()
      // As long as it wouldn't help, it asks without loading itself anew.
      const attempts: unknown[] = []
      page.on('requestfinished', (request) => request.url() === page.url() && attempts.push(request))
      await page.evaluate(() => document.body.setAttribute('data-marked', ''))
      await passTimeUntil(moveClock, async () => attempts.length > 2)
      expect(await page.locator('body[data-marked]').count()).toBe(1)
      mend()
      await goOn()
      await page.getByRole('button', { name: '首页' }).waitFor()
    }
  },
)

journey('a first start goes past a cache that has spoilt files', async ({ openApp, moveClock }) => {
  const page = await openApp()
  // The browser reports what the page knows of.
  await page.addInitScript(() => addEventListener('error', (event) => event.preventDefault()))
  const document = await (await page.request.get('/')).text()
  for (const [file, contentType, spoil] of [
    [
      '[rel="modulepreload"][href*="first"]',
      'text/javascript',
      (text: string) => text.slice(0, text.length / 2),
    ],
    ['[rel="stylesheet"]', 'text/css', (text: string) => text.slice(0, text.length / 2)],
    // Many servers answer what they don't have with the document.
    ['[rel="stylesheet"]', 'text/html', () => document],
  ] as const) {
    await untilKept(page)
    const address = await page.locator(file).first().getAttribute('href')
    const body = spoil(await (await page.request.get(address!)).text())
    // The page's own requests go this way, those of the worker don't.
    await page.route(address!, (route) => route.fulfill({ body, contentType }))
    await forgetApp(page)
    void page.evaluate(() => location.reload())
    await page.getByText('页面加载失败').waitFor()
    await passTimeUntil(moveClock, () => page.getByRole('button', { name: '首页' }).isVisible())
    await page.unroute(address!)
  }
})

/** Leaves the phone only half of a script that it keeps. */
const keepHalf = (page: Page, name: string) =>
  page.evaluate(async (name) => {
    const kept = await caches.open('version')
    const file = (await kept.keys()).find(({ url }) => url.includes(name) && url.endsWith('.js'))!
    const whole = (await kept.match(file))!
    await kept.put(file, new Response((await whole.clone().text()).slice(0, 9999), whole))
  }, name)

journey('a phone that keeps only half of a file gets the rest', async ({ openApp, moveClock }) => {
  const page = await openApp('小明')
  // The browser reports what the page knows of.
  await page.addInitScript(() => addEventListener('error', (event) => event.preventDefault()))
  await untilKept(page)
  await keepHalf(page, '/first-')
  void page.evaluate(() => location.reload())
  await page.getByText('页面加载失败').waitFor()
  await passTimeUntil(moveClock, () => page.getByRole('button', { name: 'Fen AI' }).isVisible())

  await keepHalf(page, '/AgentChatPage-')
  await page.getByRole('button', { name: 'Fen AI' }).tap()
  await page.getByRole('button', { name: /对话/ }).first().tap()
  await page.getByText('页面加载失败').waitFor()
  await passTimeUntil(moveClock, () => page.getByPlaceholder('发送消息').isVisible())
})

journey('a link opens a tab as a page of its own', async ({ openApp }) => {
  const page = await openApp('小明', '/user')
  await page.getByRole('button', { name: '用户设置' }).waitFor()
  for (const [address, text] of [
    ['/agent/index', '开始对话'],
    ['/home_main', '人气热卖'],
  ] as const) {
    await page.goto(address)
    await page.getByText(text, { exact: true }).first().waitFor()
  }
})
