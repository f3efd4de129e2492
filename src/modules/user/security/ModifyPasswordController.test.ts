/*
 * Drives ModifyPasswordController against the test server: through the checks of the form, the
 * code sent to the phone and the change of the account. Some tests change the account on the
 * server directly, as another phone would, so that the session's knowledge is out of date until
 * something updates it.
 */
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { beforeEach, expect, it } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback } from '@/design/overlay/feedback'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { ModifyPasswordController } from './ModifyPasswordController'

beforeEach(() => signIn())

const open = (loginPassword: boolean) =>
  openPage(ModifyPasswordController, '/user/modify_password', { loginPassword })
/**
 * Looks the account up at each call, so a check sees the server's present state.
 */
const ming = () => server.world.accounts.get('1001')!

// Each row holds the kind of password, the typed old, new and repeated ones, and the message. The
// fields are checked in the form's order before the two are compared: 'abc12' fails with its 5
// characters although the repetition is empty too. Seven characters are too many only for paying.
// The empty old password raises no complaint, as neither form asks for it here.
it.each([
  [true, ['', '', ''], '新密码不能为空'],
  [true, ['', 'abc12', ''], '新密码不能小于6位'],
  [true, ['', 'abc1234', ''], '确认新密码不能为空'],
  [true, ['', 'abc1234', 'abc1235'], '两次密码不一致'],
  [false, ['', '12345', ''], '新支付密码不能小于6位'],
  [false, ['', '123456', '1234567'], '确认支付新密码不能大于6位'],
])('stays on the form, sign-in %s, for %o and says %s', async (isLogin, [old, first, again], text) => {
  const password = await open(isLogin)
  password.typed = { old: old!, new: first!, again: again! }
  password.submitPasswords()
  expect(feedback.shown?.text).toBe(text)
  expect(password.step).toBe('form')
})

it('says first that an account without a phone number needs one', async () => {
  server.world.accounts.change('1001', { phone: '' })
  await find(LoginSession).updateUserInfo()
  const password = await open(false)
  // Nothing is typed either, but the phone number is checked before the fields.
  password.submitPasswords()
  expect([feedback.shown?.text, password.step]).toEqual(['请先绑定手机号', 'form'])
})

it('changes the password for signing in, and closes the pages that led there', async () => {
  void nav.to('/user/setting')
  // Both pages that lead to the form are opened, so that the test can see them close with it.
  void nav.to('/user/account_security')
  const password = await open(true)
  password.typed = { old: '', new: 'new-secret', again: 'new-secret' }
  password.submitPasswords()
  expect(password.title).toBe('验证手机号')

  password.code.text = '9999'
  await expect(password.submitCode()).rejects.toThrow('验证码错误')
  // A refused code leaves the step, the typed code and the account's password as they were.
  expect([password.step, password.code.text, ming().password]).toEqual(['verification', '9999', 'abc123'])

  password.code.text = '1234'
  // Two calls at once, as from a double tap: neither may fail.
  await Promise.all([password.submitCode(), password.submitCode()])
  expect(ming().password).toBe('new-secret')
  expect(nav.stack.map(({ name }) => name)).toEqual(['/'])
})

it('asks for the old password for paying once there is one, and has it checked', async () => {
  const first = await open(false)
  expect([first.title, first.form.length]).toEqual(['设置支付密码', 2])
  first.typed = { old: '', new: '111111', again: '111111' }
  first.code.text = '1234'
  // `submitCode` doesn't look at the step, so the first password can be set without
  // `submitPasswords`.
  await first.submitCode()
  // The controller starts this update without waiting for it. Waiting here makes sure that the
  // next controller knows of the password and shows three fields.
  await find(LoginSession).updateMemberInfo()

  const next = await open(false)
  expect([next.title, next.form.length]).toEqual(['修改支付密码', 3])
  next.typed = { old: '', new: '222222', again: '222222' }
  next.submitPasswords()
  expect(feedback.shown?.text).toBe('原支付密码不能为空')
  next.typed.old = '000000'
  next.submitPasswords()
  next.code.text = '1234'
  await expect(next.submitCode()).rejects.toThrow('原支付密码错误')

  // The form had the field for the old password from the start, so the refusal didn't change it
  // and the controller stayed at the code. Going back is left to the user.
  next.backToForm()
  expect(next.typed.new).toBe('222222')
  next.typed.old = '111111'
  next.submitPasswords()
  await next.submitCode()
  expect(ming().payPassword).toBe('222222')
})

it('asks for the old password also when it was set on another phone while this one showed the form', async () => {
  const password = await open(false)
  // The session isn't told, so the form still has two fields and no old password is sent.
  server.world.accounts.setPayPassword('1001', '111111', '1234')
  password.typed = { old: '', new: '222222', again: '222222' }
  password.submitPasswords()
  password.code.text = '1234'
  await expect(password.submitCode()).rejects.toThrow('原支付密码错误')
  // After the refusal the controller updates the member information. That turns the form into the
  // one with three fields, so it goes back by itself and keeps what was typed.
  expect([password.title, password.form[0]!.key, password.typed.new]).toEqual([
    '修改支付密码',
    'old',
    '222222',
  ])
  password.typed.old = '111111'
  password.submitPasswords()
  // The code '1234' from the first attempt is still in place.
  await password.submitCode()
  expect(ming().payPassword).toBe('222222')
})

it('knows on the page that leads here what another phone has changed', async () => {
  void nav.to('/user/account_security')
  await nav.top!.content!.load()
  lifecycle.isInFront = false
  server.world.accounts.setPayPassword('1001', '111111', '1234')
  server.world.accounts.change('1001', { phone: '13900000001' })
  // Coming back to the front is a new view of the page, which makes its binding update the
  // session. The test itself never asks for that.
  lifecycle.isInFront = true
  const session = find(LoginSession)
  await when(() => session.memberInfo!.isPayPassword === true && session.userInfo!.phone === '13900000001')
})
