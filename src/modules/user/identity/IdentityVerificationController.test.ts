import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { afterEach, expect, it, vi } from 'vitest'
import * as picker from '@/design/media/picker/singleMediaSheet'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { IdentityVerificationController } from './IdentityVerificationController'

vi.mock('@/platform/cropper/cropPicture', () => ({ cropPicture: async (file: File) => file }))
afterEach(() => vi.restoreAllMocks())

it('takes name and number from the card alone, and never from the one before', async () => {
  const newcomer = server.world.accounts.add({ phone: '13900000009', nickName: '新人' })
  await signIn(newcomer.id)
  const identity = await openPage(IdentityVerificationController, '/user/identity_verification')
  const says = async (text: string) => {
    await identity.submit()
    expect(feedback.shown?.text).toBe(text)
  }
  const choose = (name: string) =>
    vi.spyOn(picker, 'singleMediaSheet').mockResolvedValue(new File([name], `${name}.png`))
  await says('请上传身份证反面')
  choose('back')
  await identity.takeBack()
  await when(() => identity.back!.state === 'sent')
  await says('请上传身份证正面')

  choose('front')
  await identity.takeFront()
  await when(() => identity.front!.state === 'sent')
  expect([identity.username, identity.idNumber]).toEqual(['新人', expect.stringMatching(/^\d{17}[\dX]$/)])

  server.switches.fail('/api/app/user/member/info/ocr', { times: 1 })
  choose('another')
  await identity.takeFront()
  expect([identity.username, identity.idNumber]).toEqual(['', ''])
  await when(() => identity.front!.state === 'failed')
  await says('请上传身份证正面')

  await identity.front!.send()
  await Promise.all([identity.submit(), identity.submit()])
  expect(newcomer).toMatchObject({ hasRealName: true, username: '新人' })
  expect(nav.top!.name).toBe('/')
})
