import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { expect, it } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { ProfileEditController } from './ProfileEditController'

it('saves name and signature together, and keeps what was typed when that fails', async () => {
  await signIn()
  const person = await openPage(ProfileEditController, '/user/update')
  const { closed } = nav.top!
  expect([person.nickName, person.signature]).toEqual(['小明', '山在那里，周末去爬'])
  for (const [name, text] of [
    ['', '请输入昵称'],
    ['😀'.repeat(8), '昵称不能超过15个字符'],
  ] as const) {
    person.nickName = name
    await person.updatePerson()
    expect(feedback.shown?.text).toBe(text)
  }

  person.nickName = '大明'
  person.signature = ''
  server.switches.fail('/api/app/user/info/updatePerson', { times: 1 })
  await expect(person.updatePerson()).rejects.toThrow()
  expect(person.nickName).toBe('大明')
  await person.updatePerson()
  expect(await closed).toBe(true)
  expect(find(LoginSession).userInfo).toMatchObject({ nickName: '大明', signature: '' })
})
