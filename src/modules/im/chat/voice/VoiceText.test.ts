import { ownDevice } from '@tests/imDevice'
import { server } from '@tests/server'
import { beforeEach, expect, it, vi } from 'vitest'
import { Http } from '@/api/Http'
import { localFiles } from '@/platform/files'
import { messageSchema } from '@/platform/im_engine/records'
import { VoiceText } from './VoiceText'
import { voiceTranscriptions } from './voiceTranscriptions'

const voiceText = new VoiceText()
let count = 0
const voice = (sourceUrl: string) =>
  messageSchema.parse({ clientMsgID: `voice ${++count}`, contentType: 103, soundElem: { sourceUrl } })

beforeEach(async () => {
  const phone = await ownDevice()
  await phone.enter('1001')
  Http.changeAuth(server.world.sessions.start('1001').token)
})

it('writes down what a voice message says, once', async () => {
  const message = voice('/media/samples/voice-1.m4a')
  const isDone = voiceText.convertToText(message)
  expect(voiceText.of(message)).toBe('loading')
  await isDone
  expect(voiceText.of(message)).toEqual({ text: '电影太好看了，我到现在还在想最后那一幕。' })
  const fetched = vi.spyOn(Http, 'request')
  await voiceText.convertToText(message)
  expect(fetched).not.toHaveBeenCalled()
})

it('says so when a voice can’t be turned into text, and tries again when asked again', async () => {
  const lost = voice('')
  await voiceText.convertToText(lost)
  expect(voiceText.of(lost)).toBe('failed')

  const cutOff = voice('/media/samples/voice-2.m4a')
  expect(voiceText.of(cutOff)).toBe('none')
  await voiceTranscriptions.put(cutOff.clientMsgID, '__failed__')
  await voiceText.convertToText(cutOff)
  expect(voiceText.of(cutOff)).toMatchObject({ text: expect.stringContaining('动画片') })
})

it.each([
  ['a voice', [0, 3000], '这是一段语音留言。'],
  ['a quiet room', [3, -2], ''],
])('tells what a recording of %s says', async (_, samples, text) => {
  const wav = [new TextEncoder().encode('RIFF'.padEnd(44, ' ')), new Int16Array(samples)]
  const path = localFiles.pathOf(new File(wav, 'voice.wav'))
  expect(await voiceText.voiceToText(path)).toBe(text)
})
