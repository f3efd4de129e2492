/*
 * Tests closing an account from the dialog to what remains on the phone, the server and the page
 * stack. The import of the in-memory IndexedDB stands first, so that modules which open a database
 * while they load find it. Each test starts `closeAccount`, answers its dialog through `nav.back`,
 * and only then waits for the end.
 */
import 'fake-indexeddb/auto'
import { ownDevice } from '@tests/imDevice'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { createStore, entries } from 'idb-keyval'
import { expect, it } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { revokedMessages } from '@/modules/im/chat/messages/revokedMessages'
import { storedFiles } from '@/platform/files'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { find } from '@/platform/registry'
import { CancelAccountController } from './CancelAccountController'

it('leaves nothing on the phone of what the user has said there', async () => {
  const phone = await ownDevice()
  await phone.enter('1004')
  await signIn('1004')
  preferences.set('1004_draft_gr_1', '写到一半')
  await storedFiles.writeCopy('a.pdf', new Blob(['a']))
  await revokedMessages.put('1', { contentType: 101, content: { content: '说错了' } })
  const page = await openPage(CancelAccountController, '/common/cancel_account')
  // Not awaited here, because `closeAccount` waits for the dialog, and only the `nav.back(true)`
  // after it gives the answer. Awaiting at once would never end.
  const asking = page.closeAccount()
  nav.back(true)
  await phone.logout()
  await asking
  const databases = (await indexedDB.databases()).map(({ name }) => name)
  // The databases of a person are told by the end of their name, so this looks for "/1004" and
  // leaves others out of account.
  expect(databases.filter((name) => name?.endsWith('/1004'))).toEqual([])
  expect([preferences.get('1004_draft_gr_1'), await storedFiles.readCopy('a.pdf')]).toEqual([
    undefined,
    undefined,
  ])
  expect(await entries(createStore('box.revoked_messages', 'values'))).toEqual([])
})

it('closes an account only when it is meant and nothing is open, and signs out', async () => {
  const ask = async (answer?: boolean) => {
    const page = await openPage(CancelAccountController, '/common/cancel_account')
    const asking = page.closeAccount()
    nav.back(answer)
    await asking
  }
  await signIn()
  // The server refuses because of an after-sales case that is still open. The error reaches the
  // caller, and the page and the session stay as they were.
  await expect(ask(true)).rejects.toThrow('正在处理的售后')
  expect([nav.top!.name, find(LoginSession).isLoggedIn]).toEqual(['/common/cancel_account', true])
  // Closes the page that the refused attempt has left open, so that the next one starts from the
  // same stack.
  nav.back()

  await signIn('1004')
  await ask(false)
  expect(server.world.accounts.get('1004')).toBeDefined()
  nav.back()
  await ask(true)
  expect(server.world.accounts.get('1004')).toBeUndefined()
  // No `nav.back` is needed this time: signing out has closed the pages down to "/".
  expect([nav.stack.map(({ name }) => name), find(LoginSession).isLoggedIn]).toEqual([['/'], false])
})
