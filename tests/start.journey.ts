import { journey } from '@tests/journey'

journey('the application opens on its tabs', async ({ openApp }) => {
  const page = await openApp()
  await page.getByRole('button', { name: '首页' }).waitFor()
})

journey('a phone that knows its user opens signed in', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('小明').waitFor()
})

journey('a phone without a network opens with its user and his chats', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.waitForFunction(async () => (await caches.match('/')) !== undefined)
  await page.getByRole('button', { name: '消息' }).tap()
  await page.getByText('周末爬山').waitFor()

  // Pages are fetched one after the other, the settings before these.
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

journey('a newer version on the server is loaded once, and the pages come back', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('用户设置').tap()
  await page.route(/MarkdownPage.*js/, (route) => route.fulfill({ status: 404 }))
  await page.route(/\/$/, (route) =>
    route.request().resourceType() === 'fetch' ? route.fulfill({ body: 'newer' }) : route.fallback(),
  )
  const renewed = page.waitForEvent('load')
  await page.getByText('用户协议').tap()
  await renewed
  const retry = page.getByRole('button', { name: '重新加载' })
  await retry.waitFor()
  await page.unrouteAll()
  await retry.tap()
  await page.getByText('萤伴用户服务协议').waitFor()
  await page.getByRole('button', { name: '返回' }).tap()
  await page.getByText('账户安全').waitFor()
})
