import { scriptedMeeting } from '@tests/scriptedMeeting'
import { signIn } from '@tests/signIn'
import { signInPhone } from '@tests/signInPhone'
import { autorun, when } from 'mobx'
import { expect, it } from 'vitest'
import { Calls } from '@/live/calls/Calls'
import { imEngine } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { find } from '@/platform/registry'
import { secureStore } from '@/platform/secure_store/secureStore'
import { signOut } from './signOut'

it('never brings to light what the last page covered', async () => {
  await signIn()
  const tabs = nav.top
  void nav.to('/user/setting')
  const tops: unknown[] = []
  const stop = autorun(() => tops.push(nav.top))
  await signOut()
  stop()
  expect(tops).not.toContain(tabs)
  expect(nav.stack.map(({ name }) => name)).toEqual(['/'])
})

it('shows the start page once the device has forgotten the login', async () => {
  await signIn()
  void nav.to('/user/setting')
  const isOut = signOut()
  await when(() => nav.top?.name === '/')
  expect(await secureStore.read('auth_token')).toBe(null)
  await isOut
})

it.each([
  ['call', async () => find(Calls).begin('1002', 'audio')],
  ['meeting', async () => (await scriptedMeeting()).room],
])('leaves nothing of the user on the phone, and ends their %s', async (_, begin) => {
  await signInPhone()
  const { signal } = await begin()
  await signOut()
  expect([signal.aborted, imEngine.userID]).toEqual([true, ''])
  expect(['user_info', 'member_info'].map((key) => preferences.get(key))).toEqual([undefined, undefined])
})
