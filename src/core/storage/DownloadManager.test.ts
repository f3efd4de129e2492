import { expect, it } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { localFiles } from '@/platform/files'
import { server } from '../../../tests/support/server'
import { DownloadManager } from './DownloadManager'
import { uploadByContent } from './uploadObject'

const sound = () => localFiles.pathOf(new File(['0123456789'], 'voice.wav'))
const { uploadFileToOss, downloadAudioAndUploadToOss } = DownloadManager

it('uploads a file to an address that is readable at once, and never over another', async () => {
  const steps: number[][] = []
  const url = await uploadFileToOss(sound(), 'sounds/1001/voice_1.wav', (...step) => steps.push(step))
  const answer = await fetch(url!)
  expect([await answer.text(), answer.headers.get('content-type')]).toEqual(['0123456789', 'audio/wav'])
  expect(steps.at(-1)).toEqual([10, 10])

  expect(await uploadFileToOss(sound(), 'sounds/1001/voice_1.wav')).toBeUndefined()
  expect(feedback.shown?.text).toBe('上传到OSS失败: FileAlreadyExists')
})

it('says when an upload fails, and takes the same file again', async () => {
  const path = sound()
  server.switches.fail('/storage', { times: 1 })
  expect(await uploadFileToOss(path, 'a.wav')).toBeUndefined()
  expect(feedback.shown?.text).toBe('上传到OSS失败: HTTP 500')
  server.switches.fail('/api/app/base/comm/uploadSts', { times: 1 })
  expect(await uploadFileToOss(path, 'a.wav')).toBeUndefined()
  expect(await uploadFileToOss(path, 'a.wav')).toMatch(/a\.wav$/)

  expect(await uploadFileToOss('blob:gone', 'b.wav')).toBeUndefined()
  expect(feedback.shown?.text).toBe('文件不存在')
})

it('gets an upload through whose answer was lost', async () => {
  server.switches.cut('/storage', { times: 1 })
  expect(await uploadFileToOss(sound(), 'a.wav')).toMatch(/a\.wav$/)
})

it('copies a sound into the storage', async () => {
  const url = (await uploadFileToOss(sound(), 'from.wav'))!
  const copy = await downloadAudioAndUploadToOss(url, 'voice_2.wav', 'sounds/1002/voice_2.wav')
  expect(await (await fetch(copy!)).text()).toBe('0123456789')
  expect(await downloadAudioAndUploadToOss(`${url}.gone`, 'x.wav', 'x.wav')).toBeUndefined()
  expect(feedback.shown?.text).toBe('下载音频失败')
})

it('gives the same picture one address, whoever uploads it again', async () => {
  const photo = () => new File(['pixels'], 'IMG.0001.JPG')
  const url = await uploadByContent(photo(), '1001')
  expect(url).toMatch(/\/1001\/[0-9a-f]{32}\.JPG$/)
  expect(await uploadByContent(photo(), '1001')).toBe(url)
})
