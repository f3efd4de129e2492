import { server } from '@tests/server'
import { expect, it, vi } from 'vitest'
import { uploadByContent } from './uploadObject'

const photo = () => new File(['pixels'], 'IMG.0001.JPG')

it('gives the same picture one address, whoever uploads it again', async () => {
  const url = await uploadByContent(photo(), '1001')
  expect(url).toMatch(/\/1001\/[0-9a-f]{32}\.JPG$/)
  expect(await uploadByContent(photo(), '1001')).toBe(url)
})

it('tells how much has been sent', async () => {
  const onProgress = vi.fn()
  await uploadByContent(photo(), '1001', { onProgress })
  expect(onProgress).toHaveBeenLastCalledWith(6)
})

it('ends with its page, and isn’t tried again then', async () => {
  const requests = vi.spyOn(globalThis, 'fetch')
  const uploads = () => requests.mock.calls.filter(([url]) => String(url).includes('/storage/')).length
  server.switches.hold('/storage')
  const page = new AbortController()
  const upload = uploadByContent(photo(), '1001', { signal: page.signal })
  await vi.waitUntil(uploads)
  page.abort()
  await expect(upload).rejects.toMatchObject({ name: 'AbortError' })
  expect(uploads()).toBe(1)
})
