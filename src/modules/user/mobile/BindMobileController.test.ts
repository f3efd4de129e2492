import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { expect, it } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback } from '@/design/overlay/feedback'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { find } from '@/platform/registry'
import { BindMobileController } from './BindMobileController'

it('moves the account to a number that another account had, once the old phone has proved itself', async () => {
  await signIn()
  const mobile = await openPage(BindMobileController, '/user/bind_mobile')
  mobile.changePhone()
  await mobile.oldCode.send()
  expect(mobile.oldCode.buttonText).toBe('59秒后重发')
  await mobile.verifyOldPhone()
  expect(feedback.shown?.text).toBe('请输入正确的手机动态码')
  mobile.oldCode.text = '9999'
  await expect(mobile.verifyOldPhone()).rejects.toThrow('验证码错误')
  expect([mobile.step, mobile.oldCode.text]).toEqual(['verifyOld', '9999'])
  mobile.oldCode.text = '1234'
  await mobile.verifyOldPhone()
  expect(mobile.step).toBe('bindNew')

  mobile.newPhone = '1380000000'
  await mobile.newCode.send()
  expect([feedback.shown?.text, mobile.newCode.buttonText]).toEqual(['请输入正确的手机号码', '发送验证码'])
  mobile.newPhone = '13800000002'
  mobile.newCode.text = '1234'
  await Promise.all([mobile.bindNewPhone(), mobile.bindNewPhone()])
  expect([mobile.step, mobile.oldPhone, mobile.newPhone]).toEqual(['start', '13800000002', ''])
  expect(find(LoginSession).userInfo?.phone).toBe('13800000002')
  expect(server.world.accounts.get('1002')!.phone).toBe('')
})

it('begins with the new number for whoever has lost theirs to another account, also while the page is open', async () => {
  await signIn()
  const mobile = await openPage(BindMobileController, '/user/bind_mobile')
  mobile.changePhone()
  lifecycle.isInFront = false
  server.world.accounts.bindPhone('1002', '13800000001', '1234')
  lifecycle.isInFront = true
  await when(() => mobile.step === 'bindNew')

  mobile.newPhone = '13900000001'
  mobile.newCode.text = '1234'
  await mobile.bindNewPhone()
  expect([mobile.step, mobile.oldPhone]).toEqual(['start', '13900000001'])
})

it('says that a number is bound also when the user’s new record doesn’t arrive', async () => {
  await signIn()
  const mobile = await openPage(BindMobileController, '/user/bind_mobile')
  mobile.oldCode.text = '1234'
  await mobile.verifyOldPhone()
  mobile.newPhone = '13900000001'
  mobile.newCode.text = '1234'
  server.switches.fail('/api/app/user/info/person')
  await mobile.bindNewPhone()
  expect([feedback.shown?.text, mobile.step]).toEqual(['绑定成功', 'start'])
})
