import { beforeEach, expect, it, vi } from 'vitest'
import { cameraPages } from '@/platform/lifecycle/cameraPages'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { CameraController } from '@/platform/pickers/camera/CameraController'
import { Recording } from '@/platform/recorder/Recording'
import { CodeCamera } from '@/platform/scanner/CodeCamera'
import { LocalMedia } from './LocalMedia'

class Track extends EventTarget {
  readyState = 'live'
  enabled = true
  muted = false
  stop = () => Object.assign(this, { readyState: 'ended' })
}

class Stream {
  private readonly tracks = [new Track()]
  getTracks = () => this.tracks
  getVideoTracks = this.getTracks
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

it('sends the room nothing that the user dictates, and leaves a muted microphone muted', async () => {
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

it('doesn’t claim that the others hear somebody whom the phone has muted', async () => {
  const media = new LocalMedia(new AbortController().signal, async () => {})
  await media.setAudioMuted(false)
  const heard: boolean[] = []
  for (const muted of [true, false]) {
    Object.assign(media.audio!, { muted }).dispatchEvent(new Event(muted ? 'mute' : 'unmute'))
    heard.push(media.hasAudio)
  }
  expect(heard).toEqual([false, true])
})

it('counts a camera as closed before the room knows, so that a reload in that moment leaves it closed', async () => {
  let isRoomSilent = false
  const media = new LocalMedia(new AbortController().signal, async () => {
    if (isRoomSilent) await new Promise(() => {})
  })
  await media.setVideoMuted(false)
  const track = media.video!
  expect([media.hasVideo, track.readyState]).toEqual([true, 'live'])
  isRoomSilent = true
  void media.setVideoMuted(true)
  expect([media.hasVideo, track.readyState]).toEqual([false, 'ended'])
})

it('leaves no camera open that nobody wanted any more while it was opening', async () => {
  const opened: Stream[] = []
  let open: ((stream: Stream) => void) | undefined
  const getUserMedia = () =>
    new Promise<Stream>((resolve) => {
      open = resolve
    })
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  const leaveEarly = async (opening: Promise<unknown>, leave: () => unknown) => {
    await vi.waitUntil(() => open)
    leave()
    opened.push(new Stream())
    open!(opened.at(-1)!)
    open = undefined
    await opening.catch(() => {})
  }
  const media = new LocalMedia(new AbortController().signal, async () => {})
  await leaveEarly(media.setVideoMuted(false), () => media.setVideoMuted(true))
  const scanner = new AbortController()
  await leaveEarly(CodeCamera.open(scanner.signal), () => scanner.abort())
  const camera = new CameraController({})
  await leaveEarly(camera.start(), () => camera.close())
  expect(opened.map((stream) => stream.getTracks()[0]!.readyState)).toEqual(['ended', 'ended', 'ended'])
})

const sendToBack = () => {
  lifecycle.isInFront = false
  return () => {
    lifecycle.isInFront = true
  }
}

const openCameraPage = () => {
  const page = new AbortController()
  cameraPages.occupy(page.signal)
  return () => page.abort()
}

it.each([
  ['the application is in the background', sendToBack],
  ['another page films', openCameraPage],
])('lets the camera rest while %s', async (_, leave) => {
  const media = new LocalMedia(new AbortController().signal, async () => {})
  await media.setVideoMuted(false)
  leave()()
  const comeBack = leave()
  expect([media.hasVideo, media.setting.hasVideo]).toEqual([false, true])
  comeBack()
  await vi.waitUntil(() => media.hasVideo)
  await media.setVideoMuted(true)
  leave()()
  expect(media.setting.hasVideo).toBe(false)
})

it('tells of a microphone that has been unplugged', async () => {
  const onLost = vi.fn()
  const media = new LocalMedia(new AbortController().signal, async () => {}, onLost)
  await media.setAudioMuted(false)
  media.audio!.stop()
  media.audio!.dispatchEvent(new Event('ended'))
  expect([media.hasAudio, onLost.mock.calls]).toEqual([false, [['audio']]])
})

it('films to the side that was chosen before a reload', async () => {
  const getUserMedia = vi.fn(async (_: MediaStreamConstraints) => new Stream())
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  const media = new LocalMedia(new AbortController().signal, async () => {}, undefined, 'back')
  await media.setVideoMuted(false)
  expect(getUserMedia.mock.calls[0]![0].video).toMatchObject({ facingMode: 'environment' })
  expect(media.cameraSide).toBe('back')
})
