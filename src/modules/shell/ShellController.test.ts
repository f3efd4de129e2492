import { openPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { expect, it, vi } from 'vitest'
import { StartUp } from '@/core/StartUp'
import { PublishedVersion } from '@/core/version/PublishedVersion'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { find, lazyPut } from '@/platform/registry'
import { pause } from '@/platform/time/pause'
import { settings } from '@/settings'
import { LoginController } from '../user/login/LoginController'
import { ShellController } from './ShellController'

it('opens its dialogs over the tabs alone, and tells what is new as soon as it is known', async () => {
  // A browser that can't show a number on the application's icon.
  vi.stubGlobal('navigator', {})
  server.switches.fail('/api/app/app/version/info', { times: 1 })
  await signIn(server.world.accounts.add({ phone: '13900000009', nickName: '新人' }).id)
  await topPage(ShellController)
  void nav.to('/user/address/edit')
  await find(StartUp).settled
  expect(nav.top!.name).toBe('/user/address/edit')

  nav.back()
  await when(() => nav.top!.kind === 'dialog')
  nav.back()
  expect(preferences.get('lastShownDialogVersion')).toBeUndefined()
  await find(PublishedVersion).load()
  // The user opens another page while the sheet's module is still loading.
  await pause(0)
  void nav.to('/login')
  await import('./VersionPromptDialog')
  await pause(20)
  expect(nav.top!.name).toBe('/login')
  nav.back()
  await when(() => nav.top!.kind === 'sheet')
  expect(preferences.get('lastShownDialogVersion')).toBe(settings.appVersion)
})

it.each(['quick', 'slow'])(
  'asks a newcomer for their real name once after a %s start, and then tells what is new',
  async (speed) => {
    // The pictures of the other tabs, which are read ahead.
    vi.stubGlobal('Image', Object)
    lazyPut(StartUp)
    const goOn = speed === 'slow' ? server.switches.hold('/api/app/dict/info/data') : undefined
    await topPage(ShellController)
    const login = await openPage(LoginController, '/login')
    if (!goOn) await find(StartUp).settled
    Object.assign(login, { agreed: true, phone: '13900000009' })
    login.code.text = '123456'
    await import('./VersionPromptDialog')
    void login.login()
    await when(() => nav.top!.kind === 'dialog')
    goOn?.()
    nav.back(true)
    await when(() => nav.top!.name === '/user/identity_verification')
    nav.back()
    await when(() => nav.top!.kind === 'sheet')
    nav.back()
    await pause(400)
    expect(nav.top!.name).toBe('/')
  },
)
