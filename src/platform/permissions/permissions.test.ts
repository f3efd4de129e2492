import { expect, it, vi } from 'vitest'
import { permissions } from './permissions'

it('asks an iPhone for notifications with the next tap, since it hears no other question', async () => {
  const page = new EventTarget()
  const requestPermission = vi.fn(async () => Object.assign(Notification, { permission: 'granted' }))
  vi.stubGlobal('navigator', { vendor: 'Apple Computer, Inc.' })
  vi.stubGlobal('isSecureContext', true)
  vi.stubGlobal('Notification', { permission: 'default', requestPermission })
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page))
  const answer = permissions.request('notification')
  await Promise.resolve()
  expect(requestPermission).not.toHaveBeenCalled()
  page.dispatchEvent(new Event('click'))
  expect(await answer).toBe('granted')
})
