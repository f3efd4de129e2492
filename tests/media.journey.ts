import type { Page, Route } from 'playwright-core'
import { afterAll, afterEach, beforeEach, expect, it } from 'vitest'
import type { RoomStay as Stay } from '@/live/media/RoomStay'
import { startServer } from '../server/startServer'
import { buildScript } from './support/buildApplication'
import { meetingPlan } from './support/meetingPlan'
import { openBrowser } from './support/openBrowser'
import { openPhone, prepare } from './support/phones'

declare const RoomStay: typeof Stay
/** The stay in the room that `enter` has begun. */
declare const stay: Stay
declare const restoreLogin: () => Promise<void>
/** What the phone was told of each person's sound level, and whether they are muted. */
declare const levels: [userId: string, level: number][]
declare const muted: Set<string>
/** Everything that the page has opened. All of it has to end with the stay. */
declare const opened: { tracks: MediaStreamTrack[]; peers: RTCPeerConnection[]; links: WebSocket[] }

const server = await startServer()
const browser = await openBrowser()
const script = await buildScript('tests/support/webrtc.ts')
beforeEach(() => server.reset())
// Phones that went on sending would slow down the next tests.
afterEach(() => Promise.all(browser.contexts().map((phone) => phone.close())))
afterAll(async () => {
  await browser.close()
  await server.close()
})

/** Opens a phone on which somebody is signed in, but with an empty page in place of the application. */
async function openBarePhone(person: string): Promise<Page> {
  const page = await (await openPhone(browser, server)).newPage()
  await prepare(page, server, person)
  // The page has to come from the server, even if it only says "not found": pages of other origins may not send
  // requests to this machine.
  await page.goto('/nothing')
  await page.evaluate(() => {
    const all = { tracks: [], peers: [], links: [] } as typeof opened
    const devices = navigator.mediaDevices
    for (const way of ['getUserMedia', 'getDisplayMedia'] as const) {
      const ask = devices[way].bind(devices)
      devices[way] = async (wanted) => {
        const stream = await ask(wanted)
        all.tracks.push(...stream.getTracks())
        return stream
      }
    }
    const watched = <C extends new (...given: never[]) => object>(type: C, list: object[]) =>
      new Proxy(type, {
        construct(target, given) {
          const made = new target(...(given as never[]))
          list.push(made)
          return made
        },
      })
    const { RTCPeerConnection, WebSocket } = globalThis
    Object.assign(globalThis, {
      opened: all,
      RTCPeerConnection: watched(RTCPeerConnection, all.peers),
      WebSocket: watched(WebSocket, all.links),
    })
  })
  await page.addScriptTag({ content: script })
  await page.evaluate(() => restoreLogin())
  return page
}

/** Enters the room with microphone and camera. If `stayMs` is given, leaves it after this time. */
const enter = (page: Page, userId: string, stayMs?: number) =>
  page.evaluate(
    async ([id, ms]) => {
      const life = new AbortController()
      Object.assign(globalThis, { leave: () => life.abort() })
      if (ms !== undefined) setTimeout(() => life.abort(), ms)
      const stay = await RoomStay.join({
        roomId: '8812',
        userId: id,
        displayName: id,
        avatarUrl: null,
        stayId: id,
        audioMuted: false,
        videoMuted: false,
        handlers: {},
        onDeviceLost: () => {},
        signal: life.signal,
      })
      Object.assign(globalThis, { stay })
      await stay.startPublish()
    },
    [userId, stayMs] as const,
  )

/**
 * The shape of the picture that the phone receives. Its size can't be compared, because it depends on the connection.
 */
const shape = (page: Page) =>
  page.evaluate(() => {
    const screen = document.querySelector('video')!
    return screen.videoWidth / screen.videoHeight
  })
const CAMERA = 4 / 3
/** The shape of the screen that Chromium shares. It is always the same, whatever the phone's is. */
const SCREEN = 16 / 9

/** The tracks, connections and links that the phone hasn't closed. */
const stillOpen = (page: Page) =>
  page.evaluate(() => [
    ...opened.tracks.filter(({ readyState }) => readyState === 'live').map(({ kind }) => kind),
    ...opened.peers.filter(({ signalingState }) => signalingState !== 'closed').map(() => 'connection'),
    ...opened.links.filter(({ readyState }) => readyState < WebSocket.CLOSING).map(() => 'link'),
  ])

/** Waits until the phone both sees and hears this person. */
const watch = (page: Page, userId: string) =>
  page.evaluate(async (id) => {
    await stay.subscribe(id, true)
    const user = stay.remoteUsers.get(id)!
    const screen = Object.assign(document.createElement('video'), { srcObject: user.stream, muted: true })
    document.body.append(screen)
    await screen.play()
    while (!(await user.readLevel())) await new Promise((resolve) => setTimeout(resolve, 100))
  }, userId)

it('carries voice and picture from one phone to another', async () => {
  const [ming, hong] = await Promise.all([openBarePhone('小明'), openBarePhone('小红')])
  await enter(ming, '1001')
  await enter(hong, '1002')
  await watch(hong, '1001')
  await watch(ming, '1002')
  expect([await shape(hong), await shape(ming)]).toEqual(
    [CAMERA, CAMERA].map((one) => expect.closeTo(one, 1)),
  )
  expect(server.world.rooms.find('8812')?.participants).toHaveLength(2)

  await ming.evaluate('leave()')
  expect(await stillOpen(ming)).toEqual([])
  await expect.poll(() => server.world.rooms.find('8812')?.participants).toHaveLength(1)
})

it('shows the screen in place of the camera, one at a time', async () => {
  const [ming, hong] = await Promise.all([openBarePhone('小明'), openBarePhone('小红')])
  await enter(ming, '1001')
  await enter(hong, '1002')
  await watch(hong, '1001')
  const shown = () => expect.poll(() => shape(hong))
  const sharing = (page: Page) => page.evaluate(() => stay.screen.isOn)

  await ming.evaluate(() => stay.screen.start())
  await shown().toBeCloseTo(SCREEN, 1)
  // The user can switch the camera during the screen share. Afterwards the picture comes from the camera again.
  await ming.evaluate(() => stay.local.setVideoMuted(true))
  await ming.evaluate(() => stay.local.setVideoMuted(false))
  expect(await shape(hong)).toBeCloseTo(SCREEN, 1)
  // The user ends the screen share with the browser's own button.
  await ming.evaluate(() => stay.screen.video!.dispatchEvent(new Event('ended')))
  await shown().toBeCloseTo(CAMERA, 1)

  await ming.evaluate(() => stay.screen.start())
  await hong.evaluate(() => stay.screen.start())
  await expect.poll(() => sharing(ming)).toBe(false)
  expect(await sharing(hong)).toBe(true)
  expect(await stillOpen(ming)).toEqual(['audio', 'video', 'connection', 'link'])
})

it('sends what the phone plays with the screen, if that is wanted, and nothing of whoever is muted', async () => {
  const ming = await openBarePhone('小明')
  await enter(ming, '1001')
  /** Whose sound is on its way, and whether it can be heard. */
  const sound = () =>
    ming.evaluate(() => {
      const [{ track }] = opened.peers[0]!.getSenders() as [RTCRtpSender]
      const source = track === stay.local.audio ? 'microphone' : track === stay.screen.audio && 'screen'
      return [source, track?.enabled]
    })
  await ming.evaluate(() => stay.screen.start())
  expect(await sound()).toEqual(['microphone', true])
  await ming.evaluate(() => stay.screen.stop())

  await ming.evaluate(() => stay.screen.start({ withSound: true }))
  expect(await sound()).toEqual(['screen', true])
  await ming.evaluate(() => stay.local.setAudioMuted(true))
  expect(await sound()).toEqual(['screen', false])
  await ming.evaluate(() => stay.screen.stop())
  expect(await sound()).toEqual(['microphone', false])
  await ming.evaluate(() => stay.local.setAudioMuted(false))
  expect(await sound()).toEqual(['microphone', true])
})

it('tells how loud each is', async () => {
  const [ming, hong] = await Promise.all([openBarePhone('小明'), openBarePhone('小红')])
  await enter(ming, '1001')
  await enter(hong, '1002')
  await watch(hong, '1001')
  await hong.evaluate(() => {
    Object.assign(globalThis, { levels: [], muted: new Set() })
    stay.hearLevels(
      (userId, level) => levels.push([userId, level]),
      (userId) => muted.has(userId),
    )
  })
  // Chromium's test microphones beep. Between two beeps the level is low, but never 0.
  const isHeard = (userId: string) =>
    hong.evaluate((id) => levels.some(([speaker, level]) => speaker === id && level > 0), userId)
  for (const userId of ['1001', '1002']) await expect.poll(() => isHeard(userId)).toBe(true)
  await hong.evaluate(async () => {
    muted.add('1001')
    await stay.local.setAudioMuted(true)
  })
  await expect.poll(() => hong.evaluate(() => levels.slice(-2).map(([, level]) => level))).toEqual([0, 0])
})

it('films a meeting with the voices of all', async () => {
  const { world } = server
  const { left } = world.meetings.add({ id: '1001' }, { ...meetingPlan(world), roomId: '8812' })
  const [ming, hong] = await Promise.all([openBarePhone('小明'), openBarePhone('小红')])
  await enter(ming, '1001')
  await enter(hong, '1002')
  await ming.evaluate(() => {
    stay.signalling.startTranscription()
    stay.signalling.startRecording('followHost', false)
  })
  const speakers = () => left.transcript.map(({ userId }) => userId)
  await expect.poll(speakers).toEqual(['1001', '1002'])
  await ming.evaluate(() => stay.local.setAudioMuted(true))
  await expect.poll(() => speakers().slice(-3)).toEqual(['1002', '1002', '1002'])
  await ming.evaluate(() => stay.signalling.stopRecording())
  await expect.poll(() => left.recording?.status).toBe('completed')

  const { fileUrl, thumbnailUrl, durationSeconds } = left.recording!
  const film = await ming.evaluate(
    async ([url, picture]) => {
      const video = Object.assign(document.createElement('video'), { src: url, muted: true })
      const hears = (event: string) => new Promise((resolve) => video.addEventListener(event, resolve))
      await hears('canplaythrough')
      const { duration, videoWidth, videoHeight } = video
      video.currentTime = duration / 2
      await hears('seeked')
      const cover = Object.assign(new Image(), { src: picture })
      await cover.decode()
      const sound = await new AudioContext().decodeAudioData(await (await fetch(url)).arrayBuffer())
      const end = sound.getChannelData(0).slice(-2 * sound.sampleRate)
      return {
        duration,
        shape: videoWidth / videoHeight,
        coverShape: cover.width / cover.height,
        soundLasts: sound.duration,
        isHeardAtTheEnd: end.some((sample) => sample > 0.1),
      }
    },
    [fileUrl!, thumbnailUrl!] as const,
  )
  const about = (number: number) => expect.closeTo(number, 0)
  expect(film).toEqual({
    duration: about(durationSeconds),
    shape: expect.closeTo(CAMERA, 1),
    coverShape: expect.closeTo(CAMERA, 1),
    soundLasts: about(durationSeconds),
    isHeardAtTheEnd: true,
  })
})

it.each<[string, (ming: Page, connection: string) => Promise<unknown>]>([
  ['the connection is lost', (_, connection) => fetch(connection, { method: 'DELETE' })],
  [
    'the phone finds another network',
    async (ming) => {
      await ming.context().setOffline(true)
      await ming.context().setOffline(false)
    },
  ],
])('sends anew when %s', async (_, happens) => {
  const [ming, hong] = await Promise.all([openBarePhone('小明'), openBarePhone('小红')])
  const connected = ming.waitForResponse(/whip/)
  await enter(ming, '1001')
  await enter(hong, '1002')
  const anew = ming.waitForResponse(/whip/)
  await happens(ming, `${server.url}${(await connected).headers().location}`)
  expect((await anew).status()).toBe(201)
  await watch(hong, '1001')
})

it('is heard though the first attempt to send has failed', async () => {
  const [ming, hong] = await Promise.all([openBarePhone('小明'), openBarePhone('小红')])
  await ming.route(/whip/, (route) => route.fulfill({ status: 503 }), { times: 1 })
  await enter(ming, '1001')
  await enter(hong, '1002')
  await watch(hong, '1001')
  expect(await ming.evaluate(() => stay.isPublishing)).toBe(true)
})

it('sends the camera that was opened while the connection was being made', async () => {
  const ming = await openBarePhone('小明')
  const connect = async (route: Route) => {
    await ming.evaluate(() => stay.local.setVideoMuted(true))
    await ming.evaluate(() => stay.local.setVideoMuted(false))
    await route.continue()
  }
  await ming.route(/whip/, connect, { times: 1 })
  await enter(ming, '1001')
  const sent = () => opened.peers[0]!.getSenders().map(({ track }) => track?.readyState)
  expect(await ming.evaluate(sent)).toEqual(['live', 'live'])
})

it('leaves nothing open, whenever one leaves', async () => {
  const ming = await openBarePhone('小明')
  for (const stayMs of [0, 20, 100, 300, 500, 800, 1200, 2000]) {
    await enter(ming, '1001', stayMs).catch(() => {})
    await expect.poll(() => stillOpen(ming)).toEqual([])
  }
  expect(await ming.evaluate(() => opened.tracks.length)).toBeGreaterThan(0)
})
