import { fakeDevices, Stream } from '@tests/fakeDevices'
import { beforeEach, expect, it, vi } from 'vitest'
import { cameraPages } from '@/platform/lifecycle/cameraPages'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { CameraController } from '@/platform/pickers/camera/CameraController'
import { Recording } from '@/platform/recorder/Recording'
import { CodeCamera } from '@/platform/scanner/CodeCamera'
import { LocalMedia } from './LocalMedia'
import { RoomStay } from './RoomStay'

class SoundSystem {
  audioWorklet = { addModule: async () => {} }
  port = {}
  connect = () => this
  createMediaStreamSource = () => this
  resume = async () => {}
  close = async () => {}
}

class Film extends EventTarget {
  static isTypeSupported = () => true
  start() {}
  stop() {
    this.dispatchEvent(new Event('stop'))
  }
}

beforeEach(() => fakeDevices())

it('sends the room nothing that the user dictates or films, and leaves a muted microphone muted', async () => {
  for (const name of ['AudioContext', 'AudioWorkletNode']) vi.stubGlobal(name, SoundSystem)
  const media = new LocalMedia(new AbortController().signal, async () => {})
  await media.setAudioMuted(false)
  expect(media.hasAudio).toBe(true)

  const first = new AbortController()
  await Recording.start(first.signal)
  expect([media.hasAudio, media.audio?.enabled]).toEqual([false, false])
  first.abort()
  expect([media.hasAudio, media.audio?.enabled]).toEqual([true, true])

  vi.stubGlobal('MediaRecorder', Film)
  const camera = new CameraController({ video: true })
  await camera.start()
  camera.press()
  await vi.waitUntil(() => camera.phase === 'recording')
  expect(media.hasAudio).toBe(false)
  await camera.release()
  expect(media.hasAudio).toBe(true)
  camera.close()

  const second = new AbortController()
  await Recording.start(second.signal)
  await media.setAudioMuted(true)
  second.abort()
  expect(media.hasAudio).toBe(false)
})

it('hears the user again once they no longer wait for the phone’s question whether it may record', async () => {
  for (const name of ['AudioContext', 'AudioWorkletNode']) vi.stubGlobal(name, SoundSystem)
  const media = new LocalMedia(new AbortController().signal, async () => {})
  await media.setAudioMuted(false)
  let answer = (_: Stream) => {}
  fakeDevices(() => new Promise((resolve) => (answer = resolve)))
  const press = new AbortController()
  const recording = Recording.start(press.signal)
  expect(media.hasAudio).toBe(false)
  press.abort()
  expect(media.hasAudio).toBe(true)
  const late = new Stream()
  answer(late)
  await expect(recording).rejects.toBe(press.signal.reason)
  expect(late.getTracks()[0]!.readyState).toBe('ended')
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
  const states: string[] = []
  let open: ((stream: Stream) => void) | undefined
  const getUserMedia = () =>
    new Promise<Stream>((resolve) => {
      open = resolve
    })
  fakeDevices(getUserMedia)
  const leaveEarly = async (opening: Promise<unknown>, leave: () => unknown) => {
    await vi.waitUntil(() => open)
    leave()
    const stream = new Stream()
    open!(stream)
    open = undefined
    await opening.catch(() => {})
    // Looked at here: the next page that films would close what stayed open.
    states.push(stream.getTracks()[0]!.readyState)
  }
  const media = new LocalMedia(new AbortController().signal, async () => {})
  await leaveEarly(media.setVideoMuted(false), () => media.setVideoMuted(true))
  const stay = new AbortController()
  const behind = new LocalMedia(stay.signal, async () => {})
  await leaveEarly(behind.setVideoMuted(false), () => {
    lifecycle.isInFront = false
  })
  stay.abort()
  lifecycle.isInFront = true
  const scanner = new AbortController()
  await leaveEarly(CodeCamera.open(scanner.signal), () => scanner.abort())
  const camera = new CameraController({})
  await leaveEarly(camera.start(), () => camera.close())
  expect(states).toEqual(['ended', 'ended', 'ended', 'ended'])
})

it('opens nothing for a page that has closed already', async () => {
  const getUserMedia = vi.fn(async () => new Stream())
  fakeDevices(getUserMedia)
  const opening = RoomStay.open({
    roomId: '8812',
    userId: '1001',
    displayName: '小明',
    avatarUrl: null,
    stayId: '1',
    audioMuted: false,
    videoMuted: true,
    handlers: {},
    onDeviceLost() {},
    signal: AbortSignal.abort(),
  })
  await expect(opening).rejects.toThrow()
  expect(getUserMedia).not.toHaveBeenCalled()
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
])('lets the camera rest while %s, and opens it again only if it is still wanted', async (_, leave) => {
  const media = new LocalMedia(new AbortController().signal, async () => {})
  await media.setVideoMuted(false)
  leave()()
  const comeBack = leave()
  expect([media.hasVideo, media.setting.hasVideo]).toEqual([false, true])
  comeBack()
  await vi.waitUntil(() => media.hasVideo)

  // What is switched off while it rests stays off.
  vi.useFakeTimers()
  const comeAgain = leave()
  await media.setVideoMuted(true)
  comeAgain()
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
  expect([media.hasVideo, media.setting.hasVideo]).toEqual([false, false])
})

it('doesn’t open a camera later by itself that was refused', async () => {
  const getUserMedia = () => Promise.reject(new DOMException('', 'NotAllowedError'))
  fakeDevices(getUserMedia)
  const media = new LocalMedia(new AbortController().signal, async () => {})
  await expect(media.setVideoMuted(false)).rejects.toThrow()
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
  fakeDevices(getUserMedia)
  const media = new LocalMedia(new AbortController().signal, async () => {}, undefined, 'back')
  await media.setVideoMuted(false)
  expect(getUserMedia.mock.calls[0]![0].video).toMatchObject({ facingMode: 'environment' })
  expect(media.cameraSide).toBe('back')
})
