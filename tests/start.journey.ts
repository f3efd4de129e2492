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

  await page.context().setOffline(true)
  await page.reload()
  await page.getByText('周末爬山').waitFor()
  const dictionaries = page.waitForResponse(/dict\/info\/data/)
  await page.context().setOffline(false)
  await dictionaries
})
