import { openPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { LoginController } from './LoginController'

async function openLogin() {
  const login = await openPage(LoginController, '/login')
  login.agreed = true
  return { login, result: nav.top!.closed }
}

beforeEach(() => {
  vi.spyOn(globalThis, 'fetch')
  return () => vi.restoreAllMocks()
})

it.each([
  [{ agreed: false }, '请先阅读并同意用户协议和隐私政策'],
  [{ phone: '13800000001' }, '请填写手机号和验证码'],
  [{ passwordLogin: true }, '请填写手机号'],
  [{ passwordLogin: true, phone: '1380000000' }, '手机号长度不能小于11位'],
  [{ passwordLogin: true, phone: '138000000011' }, '手机号长度不能大于11位'],
  [{ passwordLogin: true, phone: '13800000001', password: 'abc12' }, '密码长度不能小于6位'],
])('sends nothing for %o and says %s', async (typed, text) => {
  const { login } = await openLogin()
  await Object.assign(login, typed).login()
  expect(feedback.shown?.text).toBe(text)
  expect(fetch).not.toHaveBeenCalled()
})

it('signs in once however often the button is pressed, and closes with yes', async () => {
  const { login, result } = await openLogin()
  Object.assign(login, { passwordLogin: true, phone: '13800000001', password: 'abc123' })
  await Promise.all([login.login(), login.login()])
  expect(await result).toBe(true)
  expect(find(LoginSession).userInfo?.id).toBe('1001')
  expect(nav.stack.map((entry) => entry.name)).toEqual(['/'])
})

it('leaves a guest nothing that the user before them had open', async () => {
  await signIn()
  void nav.show(() => null, { kind: 'cover' })
  find(LoginSession).onLoginOver()
  await when(() => nav.top!.name === '/login')
  await topPage(LoginController)
  expect(nav.stack).toHaveLength(3)
  nav.back()
  expect(nav.stack.map((entry) => entry.name)).toEqual(['/'])
})

it('stays open after a wrong password', async () => {
  const { login } = await openLogin()
  Object.assign(login, { passwordLogin: true, phone: '13800000001', password: 'wrong1' })
  await expect(login.login()).rejects.toThrow()
  expect(nav.top!.name).toBe('/login')
  expect(login.isLoggingIn).toBe(false)
})

it('asks a newcomer for their real name once the page has closed', async () => {
  const { login, result } = await openLogin()
  login.phone = '13900000009'
  login.code.text = '123456'
  void login.login()
  expect(await result).toBe(true)
  await when(() => nav.top!.kind === 'dialog')
})

it('sends one code a minute, also where the phone’s clock is an hour ahead', async () => {
  server.world.clock.move(-3600_000)
  const { login } = await openLogin()
  await login.code.send()
  expect(feedback.shown?.text).toBe('请输入正确的手机号码')
  login.phone = '13800000001'
  expect(login.code.buttonText).toBe('发送验证码')
  await login.code.send()
  await login.code.send()
  expect(login.code.buttonText).toBe('59秒后重发')
  expect(fetch).toHaveBeenCalledOnce()
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000)
  expect(login.code.buttonText).toBe('重新发送')
})

it('closes by itself when the device’s own login has come through', async () => {
  const { result } = await openLogin()
  await signIn()
  expect(await result).toBe(true)
})
