import { topPage } from '@tests/openPage'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { find } from '@/platform/registry'
import { ShellController } from '../ShellController'
import { hashOf } from './LockCode'
import { ScreenLock } from './ScreenLock'

const code = { salt: 'salt', hash: hashOf('2580', 'salt'), length: 4 }

beforeEach(() => void vi.stubGlobal('navigator', {}))
afterEach(() => vi.unstubAllGlobals())

it.each([
  ['2580', [true], 0],
  ['00002580', [true], 1],
  ['000011112222', [false], 3],
  ['258', [], 0],
])('takes the digits %s: ends with %o after %i errors', (digits, outcome, errors) => {
  const end = vi.fn()
  const lock = new ScreenLock(code, false, end)
  for (const digit of digits) lock.press(digit)
  expect([end.mock.calls.flat(), lock.errors]).toEqual([outcome, errors])
})

it('locks the tabs when it is asked to, and signs out whoever does not know the code', async () => {
  await signIn()
  preferences.set('1001_screenPassword', code)
  // The other work of a start would still be running when the test ends.
  vi.spyOn(ShellController.prototype, 'onReady').mockResolvedValue()
  void nav.offAll('/', { isAutoLogin: true })
  await topPage(ShellController)
  await when(() => nav.top!.kind === 'cover')
  expect(nav.userBack()).toBe(false)

  nav.back(false)
  await when(() => !find(LoginSession).isLoggedIn)
  expect(preferences.get('1001_screenPassword')).toBeUndefined()
})
