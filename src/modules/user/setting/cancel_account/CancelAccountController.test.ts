import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { expect, it } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { CancelAccountController } from './CancelAccountController'

it('closes an account only when it is meant and nothing is open, and signs out', async () => {
  const ask = async (answer?: boolean) => {
    const page = await openPage(CancelAccountController, '/common/cancel_account')
    const asking = page.closeAccount()
    nav.back(answer)
    await asking
  }
  await signIn()
  await expect(ask(true)).rejects.toThrow('正在处理的售后')
  expect([nav.top!.name, find(LoginSession).isLoggedIn]).toEqual(['/common/cancel_account', true])
  nav.back()

  await signIn('1004')
  await ask(false)
  expect(server.world.accounts.get('1004')).toBeDefined()
  nav.back()
  await ask(true)
  expect(server.world.accounts.get('1004')).toBeUndefined()
  expect([nav.stack.map(({ name }) => name), find(LoginSession).isLoggedIn]).toEqual([['/'], false])
})
