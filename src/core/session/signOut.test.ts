import { signIn } from '@tests/signIn'
import { autorun, when } from 'mobx'
import { expect, it } from 'vitest'
import { nav } from '@/platform/navigation'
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

it('shows the start page once the device has forgotten him', async () => {
  await signIn()
  void nav.to('/user/setting')
  const isOut = signOut()
  await when(() => nav.top?.name === '/')
  expect(await secureStore.read('auth_token')).toBe(null)
  await isOut
})
