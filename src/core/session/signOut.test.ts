import { signIn } from '@tests/signIn'
import { autorun } from 'mobx'
import { expect, it } from 'vitest'
import { nav } from '@/platform/navigation'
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
