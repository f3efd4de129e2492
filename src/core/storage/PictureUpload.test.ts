import { when } from '@tests/when'
import { expect, it, vi } from 'vitest'
import { LoginSession } from '@/core/session/LoginSession'
import { find } from '@/platform/registry'
import { server } from '../../../tests/support/server'
import { signIn } from '../../../tests/support/signIn'
import { PictureUpload } from './PictureUpload'

const picture = () => new File(['face'], 'face.png', { type: 'image/png' })
const { signal } = new AbortController()

it('keeps a picture that did not arrive for another try, and only then uses it', async () => {
  await signIn()
  const use = vi.fn(async (_url: string) => {})
  server.switches.fail('/storage', { times: 1 })
  const upload = new PictureUpload(picture(), signal, use)
  await when(() => upload.state === 'failed')
  expect(use).not.toHaveBeenCalled()

  use.mockRejectedValueOnce(new Error('offline'))
  await upload.send()
  expect([upload.state, upload.url]).toEqual(['failed', ''])
  await upload.send()
  expect(upload.state).toBe('sent')
  expect(upload.url).toMatch(/\/1001\/[0-9a-f]{32}\.png$/)
  expect(await (await fetch(upload.url)).text()).toBe('face')
})

it('does nothing with it for whoever has signed in meanwhile', async () => {
  await signIn()
  const use = vi.fn(async (_url: string) => {})
  const release = server.switches.hold('/storage')
  const upload = new PictureUpload(picture(), signal, use)
  await find(LoginSession).signOut()
  await signIn('1002')
  release()
  await when(() => upload.state !== 'sending')
  expect(use).not.toHaveBeenCalled()
})
