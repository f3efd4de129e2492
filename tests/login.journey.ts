import { expect } from 'vitest'
import { journey } from './support/journey'

journey('signing in with a code, after a look at the agreement', async ({ openApp, moveClock }) => {
  const page = await openApp()
  await page.getByRole('button', { name: '我的' }).tap()
  await page.getByText('登录/注册').tap()

  await page.getByPlaceholder('请填写手机号码').fill('13800000001')
  await page.getByRole('button', { name: '《用户服务协议》' }).tap()
  await page.getByRole('heading', { name: '萤伴用户服务协议' }).waitFor()
  await page.getByRole('button', { name: '返回' }).tap()

  await page.getByRole('button', { name: '发送验证码' }).tap()
  await page.getByRole('button', { name: '59秒后重发' }).waitFor()
  const code = page.getByPlaceholder('请填写短信验证码')
  await expect.poll(() => code.evaluate((field) => field === document.activeElement)).toBe(true)
  await code.fill('123456')

  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await page.getByText('请先阅读并同意用户协议和隐私政策').waitFor()
  await moveClock(2500)
  await page.getByRole('button', { name: '同意用户协议和隐私政策' }).tap()
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await expect.poll(() => moveClock(500).then(() => page.getByText('小明').isVisible())).toBe(true)
})
