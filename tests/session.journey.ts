import { asPerson } from '@tests/asPerson'
import { journey } from '@tests/journey'
import { expect } from 'vitest'

journey('signing in leads back to where it was asked for', async ({ openApp, moveClock }) => {
  const page = await openApp()
  await page.getByRole('button', { name: '我的', exact: true }).tap()
  await page.getByText('待付款').tap()
  await page.getByText('账号登录').tap()
  await page.getByPlaceholder('请填写手机号码').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('wrong1')
  await page.getByLabel('同意用户协议和隐私政策').tap()
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await page.getByText('手机号或密码错误').waitFor()
  await moveClock(2500)

  await page.getByPlaceholder('请输入密码').fill('abc123')
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await page.getByText('小明').waitFor()
})

journey('a login outlives its token and ends with signing out', async ({ openApp, moveClock }) => {
  const page = await openApp('小明')
  await moveClock(3 * 3600_000)
  await page.reload()
  await moveClock(1000)
  await page.getByRole('button', { name: '我的', exact: true }).tap()
  await page.getByText('小明').waitFor()

  await page.getByText('用户设置').tap()
  await page.getByText('退出登录').tap()
  await page.getByText('退出登录').waitFor({ state: 'detached' })
  await moveClock(400)
  await page.getByRole('button', { name: '我的', exact: true }).tap()
  await page.getByText('登录/注册').waitFor()
})

journey(
  'the back key closes what lies on top, and a reload brings the pages back',
  async ({ openApp, moveClock }) => {
    const page = await openApp()
    await page.getByRole('button', { name: '我的', exact: true }).tap()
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

journey('the browser’s history leads back over several pages at once', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('button', { name: '我的', exact: true }).tap()
  for (const entry of ['用户设置', '账户安全', '支付密码']) await page.getByText(entry, { exact: true }).tap()
  await page.getByText('输入支付密码', { exact: true }).waitFor()
  await page.evaluate(() => history.go(-2))
  await page.getByText('通知设置', { exact: true }).waitFor()
  await page.goBack()
  await page.getByRole('navigation').waitFor()
})

journey('a foreign step in the browser’s history doesn’t hold anybody on a page', async ({ openApp }) => {
  const page = await openApp('小明')
  await page.getByRole('button', { name: '我的', exact: true }).tap()
  // Two movements that meet can leave such a step behind, and so can an extension of the browser.
  await page.evaluate(() => history.pushState(null, ''))
  await page.getByText('用户设置', { exact: true }).tap()
  await page.getByText('通知设置', { exact: true }).waitFor()
  await page.goBack()
  await page.getByRole('navigation').waitFor({ timeout: 10_000 })
})

journey(
  'the back key leads out of the application, whatever else has written in the history',
  async ({ openApp, moveClock }) => {
    const page = await openApp('小明')
    const reload = async () => {
      await page.reload()
      await moveClock(1000)
    }
    const push = () => page.evaluate(() => history.pushState(null, ''))
    const leave = async () => {
      await page.evaluate(() => document.body.setAttribute('data-marked', ''))
      await page.goBack()
      await page.locator('body[data-marked]').waitFor({ state: 'detached' })
    }
    await page.getByRole('button', { name: '我的', exact: true }).tap()
    await push()
    await page.getByText('用户设置', { exact: true }).tap()
    await page.getByText('通知设置', { exact: true }).waitFor()
    await push()
    await reload()
    await page.getByText('通知设置', { exact: true }).waitFor()
    await page.goBack()
    await page.getByRole('navigation').waitFor()
    await moveClock(400)
    await push()
    await reload()
    await page.getByRole('navigation').waitFor()
    await leave()

    // Also where that happened before the application had begun. Older Chromium takes an address that is opened once more
    // for a reload, so something else lies between.
    await page.goto('about:blank')
    await page.addInitScript(() => history.pushState(null, ''))
    await page.goto('/')
    await moveClock(1000)
    await page.getByRole('navigation').waitFor()
    await page.goBack()
    await moveClock(400)
    await leave()
  },
)

journey(
  'a login ends over a half-written address, somebody else signs in, then its owner again',
  async ({ server, openApp, moveClock }) => {
    const page = await openApp('小明', '/user/address')
    const signIn = async (phone: string) => {
      await page.getByText('账号登录').tap()
      await page.getByPlaceholder('请填写手机号码').fill(phone)
      await page.getByPlaceholder('请输入密码').fill('abc123')
      await page.getByLabel('同意用户协议和隐私政策').tap()
      await page.getByRole('button', { name: '登录', exact: true }).tap()
      await page.getByRole('button', { name: '登录', exact: true }).waitFor({ state: 'detached' })
    }
    await page.getByRole('button', { name: '修改' }).first().tap()
    await page.getByLabel('详细地址').fill('外滩1号')
    server.world.sessions.expire({ refreshTokens: true })

    await signIn('13800000002')
    await page.getByRole('button', { name: '我的', exact: true }).tap()
    await page.getByText('小红').waitFor()
    await page.reload()
    await moveClock(1000)
    await page.getByText('用户设置').tap()
    await page.getByText('退出登录').tap()
    await page.getByText('退出登录').waitFor({ state: 'detached' })
    await moveClock(400)
    await page.getByRole('button', { name: '我的', exact: true }).tap()

    await page.getByText('登录/注册').tap()
    await signIn('13800000001')
    await expect.poll(() => page.getByLabel('详细地址').inputValue()).toBe('外滩1号')
    await page.getByRole('button', { name: '保存' }).tap()
    await page.getByText('外滩1号').waitFor()
  },
)

journey(
  'what one person saves isn’t another one’s who has signed in on a second tab',
  async ({ server, openApp, moveClock }) => {
    const page = await openApp('小明', '/user/address')
    await page.getByRole('button', { name: '修改' }).first().tap()
    await page.getByLabel('详细地址').fill('外滩1号')
    // Without this connection the tab doesn't learn what happens in the other one.
    server.switches.cut('/api/ws/im')
    server.switches.dropConnections()

    const other = asPerson(await page.context().newPage(), () => moveClock(1000))
    await other.goto('/')
    await other.getByRole('button', { name: '我的', exact: true }).tap()
    await other.getByText('用户设置').tap()
    await other.getByText('退出登录').tap()
    await other.getByText('退出登录').waitFor({ state: 'detached' })
    await moveClock(400)
    await other.getByRole('button', { name: '我的', exact: true }).tap()
    await other.getByText('登录/注册').tap()
    await other.getByText('账号登录').tap()
    await other.getByPlaceholder('请填写手机号码').fill('13800000002')
    await other.getByPlaceholder('请输入密码').fill('abc123')
    await other.getByLabel('同意用户协议和隐私政策').tap()
    await other.getByRole('button', { name: '登录', exact: true }).tap()
    await other.getByText('小红').waitFor()

    await page.getByRole('button', { name: '保存' }).tap()
    await page.getByLabel('详细地址').waitFor({ state: 'detached' })
    await page.getByRole('button', { name: '我的', exact: true }).tap()
    await page.getByText('小红').waitFor()
    const saved = ['1001', '1002'].flatMap((id) => server.world.addresses.of(id))
    expect(saved.filter(({ address }) => address === '外滩1号')).toEqual([])
  },
)
