import { beforeEach, expect, it, vi } from 'vitest'
import { Recording } from '@/platform/recorder/Recording'
import { LocalMedia } from './LocalMedia'

class Track extends EventTarget {
  readyState = 'live'
  enabled = true
  stop = () => Object.assign(this, { readyState: 'ended' })
}

class Stream {
  private readonly tracks = [new Track()]
  getTracks = () => this.tracks
  addTrack() {}
  removeTrack() {}
}

class SoundSystem {
  audioWorklet = { addModule: async () => {} }
  port = {}
  connect = () => this
  createMediaStreamSource = () => this
  resume = async () => {}
  close = async () => {}
}

beforeEach(() => {
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia: async () => new Stream() } })
  vi.stubGlobal('MediaStream', Stream)
})

it('keeps from the room what somebody dictates, and what was muted muted', async () => {
  for (const name of ['AudioContext', 'AudioWorkletNode']) vi.stubGlobal(name, SoundSystem)
  const media = new LocalMedia(new AbortController().signal, async () => {})
  await media.setAudioMuted(false)
  expect(media.hasAudio).toBe(true)

  const first = await Recording.start()
  expect([media.hasAudio, media.audio?.enabled]).toEqual([false, false])
  first.stop()
  expect([media.hasAudio, media.audio?.enabled]).toEqual([true, true])

  const second = await Recording.start()
  await media.setAudioMuted(true)
  second.stop()
  expect(media.hasAudio).toBe(false)
})

it('counts a camera as closed before the room knows, so that a reload in that moment leaves it closed', async () => {
  let isRoomSilent = false
  const media = new LocalMedia(new AbortController().signal, async () => {
    if (isRoomSilent) await new Promise(() => {})
  })
  await media.setVideoMuted(false)
  expect(media.hasVideo).toBe(true)
  isRoomSilent = true
  void media.setVideoMuted(true)
  expect(media.hasVideo).toBe(false)
})
