import { server } from '@tests/server'
import { expect, it } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { localFiles } from '@/platform/files'
import { publicSounds } from './publicSounds'

const sound = () => localFiles.pathOf(new File(['0123456789'], 'voice.wav'))

it('uploads a sound to an address that is readable at once, and never over another', async () => {
  const url = await publicSounds.upload(sound(), 'sounds/1001/voice_1.wav')
  const answer = await fetch(url!)
  expect([await answer.text(), answer.headers.get('content-type')]).toEqual(['0123456789', 'audio/wav'])

  expect(await publicSounds.upload(sound(), 'sounds/1001/voice_1.wav')).toBeUndefined()
  expect(feedback.shown?.text).toBe('上传到OSS失败: FileAlreadyExists')
})

it('says when an upload fails, and takes the same file again', async () => {
  const path = sound()
  server.switches.fail('/storage', { times: 1 })
  expect(await publicSounds.upload(path, 'a.wav')).toBeUndefined()
  expect(feedback.shown?.text).toBe('上传到OSS失败: HTTP 500')
  server.switches.fail('/api/app/base/comm/uploadSts', { times: 1 })
  expect(await publicSounds.upload(path, 'a.wav')).toBeUndefined()
  expect(feedback.shown?.text).toBe('获取上传凭证失败')
  expect(await publicSounds.upload(path, 'a.wav')).toMatch(/a\.wav$/)

  expect(await publicSounds.upload('blob:gone', 'b.wav')).toBeUndefined()
  expect(feedback.shown?.text).toBe('文件不存在')
})

it('gets an upload through whose answer was lost', async () => {
  server.switches.cut('/storage', { times: 1 })
  expect(await publicSounds.upload(sound(), 'a.wav')).toMatch(/a\.wav$/)
})

it('copies a sound into the storage', async () => {
  const url = (await publicSounds.upload(sound(), 'from.wav'))!
  const copy = await publicSounds.copy(url, 'sounds/1002/voice_2.wav')
  expect(await (await fetch(copy!)).text()).toBe('0123456789')
  expect(await publicSounds.copy(`${url}.gone`, 'x.wav')).toBeUndefined()
  expect(feedback.shown?.text).toBe('下载音频失败')
})
