import { journey } from './support/journey'

journey('a login outlives its token and ends with signing out', async ({ openApp, moveClock }) => {
  const page = await openApp('小明')
  await moveClock(3 * 3600_000)
  await page.reload()
  await moveClock(1000)
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('小明').waitFor()

  await page.getByText('退出登录').tap()
  await page.getByText('退出登录').waitFor({ state: 'detached' })
  await moveClock(400)
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('登录/注册').waitFor()
})

journey(
  'the back key closes what lies on top, and a reload brings the pages back',
  async ({ openApp, moveClock }) => {
    const page = await openApp()
    await page.getByRole('button', { name: '我的' }).tap()
    await page.getByText('登录/注册').tap()
    await page.getByText('《隐私权政策》').tap()
    await page.getByText('隐私政策', { exact: true }).waitFor()
    await moveClock(400)

    await page.reload()
    await moveClock(1000)
    await page.getByText('隐私政策', { exact: true }).waitFor()
    await page.goBack()
    await moveClock(400)
    await page.getByRole('button', { name: '登录', exact: true }).waitFor()
    await page.goBack()
    await page.getByRole('navigation').waitFor()
  },
)
