import type { Page } from 'playwright-core'
import { afterAll, expect, it } from 'vitest'
import type { Playback as PlaybackType } from '@/platform/webrtc/Playback'
import type { Publication as PublicationType } from '@/platform/webrtc/Publication'
import { startServer } from '../server/startServer'
import { buildScript } from './support/buildApplication'
import { openBrowser } from './support/openBrowser'

declare const Playback: typeof PlaybackType
declare const Publication: typeof PublicationType

const server = await startServer()
const browser = await openBrowser()
const script = await buildScript('tests/support/webrtc.ts')
afterAll(async () => {
  await browser.close()
  await server.close()
})

const address = (way: 'whip' | 'whep', secret = server.world.mediaSecret) =>
  `${server.url}/rtc/v1/${way}/?app=live&stream=8812_1001&secret=${secret}`

async function openPhone(): Promise<Page> {
  const context = await browser.newContext({ permissions: ['camera', 'microphone'] })
  const page = await context.newPage()
  await page.route('**/empty', (route) => route.fulfill({ contentType: 'text/html', body: '' }))
  await page.goto(`${server.url}/empty`)
  await page.addScriptTag({ content: script })
  return page
}

/** Publishes the camera and the microphone, until `leave` is called on the page. */
const publish = (page: Page) =>
  page.evaluate(async (url) => {
    const life = new AbortController()
    const captured = await navigator.mediaDevices.getUserMedia({ audio: true, video: true })
    const [audio] = captured.getAudioTracks()
    const [video] = captured.getVideoTracks()
    const publication = await Publication.start({ url, signal: life.signal, audio, video })
    Object.assign(globalThis, { publication, leave: () => life.abort() })
  }, address('whip'))

/** Fails if the other can't be both seen and heard. */
const watch = (page: Page) =>
  page.evaluate(async (url) => {
    const life = new AbortController()
    // Whoever speaks himself may hear the others without a tap.
    await navigator.mediaDevices.getUserMedia({ audio: true })
    const playback = await Playback.start({ url, signal: life.signal, withVideo: true })
    const screen = Object.assign(document.createElement('video'), { srcObject: playback.stream })
    document.body.append(screen)
    await screen.play()
    const isHeard = async () => {
      for (const report of (await playback.getStats()).values())
        if (report.type === 'inbound-rtp' && report.kind === 'audio' && report.totalAudioEnergy > 0)
          return true
      return false
    }
    while (!(await isHeard())) await new Promise((resolve) => setTimeout(resolve, 100))
    Object.assign(globalThis, { leave: () => life.abort() })
    return [screen.videoWidth, screen.videoHeight]
  }, address('whep'))

it('carries one voice and one picture from one phone to another', { timeout: 60_000 }, async () => {
  const [sender, viewer] = await Promise.all([openPhone(), openPhone()])
  const play = (secret?: string) =>
    viewer.evaluate(
      (url) => Playback.start({ url, signal: new AbortController().signal, withVideo: true }).catch(String),
      address('whep', secret),
    )
  expect(await play()).toContain('status=404')
  expect(await play('guessed')).toContain('status=403')

  await publish(sender)
  expect(await watch(viewer)).toEqual([640, 480])

  await sender.evaluate('leave()')
  await expect.poll(() => play()).toContain('status=404')
})
