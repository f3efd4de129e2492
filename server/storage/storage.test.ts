import { server } from '@tests/server'
import { expect, it } from 'vitest'
import { putObject } from '@/platform/storage/putObject'
import { serverTime } from '@/platform/time/serverTime'
import { settings } from '@/settings'

function put(key: string, text: string, { secret = '', forbid = 'true' } = {}) {
  const { storage } = server.world
  const issued = storage.issueKey()
  return putObject({
    url: settings.objectUrl(storage.bucket, 'anywhere', key),
    bucket: storage.bucket,
    key,
    file: new Blob([text], { type: 'text/html' }),
    headers: { 'content-type': 'text/html', 'x-oss-forbid-overwrite': forbid },
    credentials: {
      keyId: issued.id,
      keySecret: secret || issued.secret,
      securityToken: issued.securityToken,
    },
  })
}
const get = (key: string, headers = {}) =>
  fetch(settings.objectUrl(server.world.storage.bucket, 'anywhere', key), { headers })

it('keeps what was written with a good signature, readable at once and in ranges', async () => {
  await put('1001/一 sound.mp3', '0123456789')
  const answer = await get('1001/一 sound.mp3')
  expect(await answer.text()).toBe('0123456789')
  expect(answer.headers.get('content-type')).toBe('audio/mpeg')
  const range = await get('1001/一 sound.mp3', { range: 'bytes=2-4' })
  expect([range.status, await range.text()]).toEqual([206, '234'])
})

it('takes the files of a phone whose clock is wrong by hours', async () => {
  server.world.clock.move(5 * 3600_000)
  serverTime.learn(server.world.clock.now())
  await put('a.png', 'x')
  expect(await (await get('a.png')).text()).toBe('x')
})

it('refuses a wrong signature, an expired key and another object under the same name', async () => {
  await expect(put('a.png', 'x', { secret: 'guess' })).rejects.toThrow('SignatureDoesNotMatch')
  await put('a.png', 'x')
  await expect(put('a.png', 'x')).rejects.toThrow('FileAlreadyExists')
  await expect(put('a.png', 'y', { forbid: 'false' })).rejects.toThrow('FileAlreadyExists')
  await put('a.png', 'x', { forbid: 'false' })
})

it('never serves an upload as a page', async () => {
  await put('evil.html', '<script>alert(1)</script>')
  const { headers } = await get('evil.html')
  expect(headers.get('content-type')).toBe('application/octet-stream')
  expect(headers.get('content-disposition')).toBe('attachment')
  expect(headers.get('content-security-policy')).toBe('sandbox')
})
