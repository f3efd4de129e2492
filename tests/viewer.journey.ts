import { rmSync } from 'node:fs'
import { buildGallery } from '@tests/buildApplication'
import { openBrowser } from '@tests/openBrowser'
import { openPhone } from '@tests/phones'
import type { CDPSession, Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { startServer } from '../server/startServer'

type Point = [x: number, y: number]

/** The page's timers take this much longer: on a busy machine the second tap of a double tap may come late. */
const SLOWNESS = 8

let page: Page
let screen: CDPSession

beforeAll(async () => {
  const dist = await buildGallery()
  const server = await startServer({ dist })
  const browser = await openBrowser()
  const phone = await openPhone(browser, server)
  await phone.addInitScript(waitLonger, SLOWNESS)
  page = await phone.newPage()
  screen = await page.context().newCDPSession(page)
  await page.goto('/gallery.html#media')
  return async () => {
    await Promise.all([browser.close(), server.close()])
    rmSync(dist, { recursive: true })
  }
})

/** Runs in the page. */
function waitLonger(slowness: number) {
  const start = window.setTimeout
  Object.assign(window, {
    setTimeout: (act: () => void, ms = 0) => start(act, ms * slowness),
  })
}

const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', fingers: Point[] = []) =>
  screen.send('Input.dispatchTouchEvent', { type, touchPoints: fingers.map(([x, y], id) => ({ id, x, y })) })

/** Moves several fingers over the screen, each from its first point to its second one. */
async function move(...fingers: [from: Point, to: Point][]) {
  const STEPS = 8
  for (let step = 0; step <= STEPS; step++) {
    const between = (from: number, to: number) => from + ((to - from) * step) / STEPS
    const places = fingers.map(([from, to]): Point => [between(from[0], to[0]), between(from[1], to[1])])
    await send(step ? 'touchMove' : 'touchStart', places)
  }
  await send('touchEnd')
}

/** Sends all events without waiting. Otherwise the second tap would come too late on a busy machine. */
const doubleTap = (at: Point) =>
  Promise.all([send('touchStart', [at]), send('touchEnd'), send('touchStart', [at]), send('touchEnd')])

const soon = <T>(read: () => Promise<T>) => expect.poll(read)

/** The width at which the viewer draws a picture. */
const width = (name: string) => () =>
  page
    .locator(`[data-page] img[src*="${name}"]`)
    .last()
    .evaluate((image) => image.getBoundingClientRect().width)

it('opens the tapped picture, zooms, turns pages and flies back', async () => {
  await page.getByLabel('sea').tap()
  await soon(width('sea')).toBe(375)
  await doubleTap([150, 400])
  await soon(width('sea')).toBe(2 * 375)
  await doubleTap([150, 400])
  await soon(width('sea')).toBe(375)

  await move([
    [300, 400],
    [60, 410],
  ])
  await soon(width('camp')).toBe(375)
  expect(await page.locator('[data-page]').count()).toBe(3)
  await move(
    [
      [150, 400],
      [60, 400],
    ],
    [
      [220, 400],
      [310, 400],
    ],
  )
  await soon(width('camp')).toBe(3 * 375)
  await doubleTap([150, 400])
  await soon(width('camp')).toBe(375)

  // The user pulls the picture down, but pushes it up again before lifting the finger.
  await send('touchStart', [[187, 300]])
  for (const y of [340, 380, 340]) await send('touchMove', [[187, y]])
  await send('touchEnd')
  await soon(async () => page.locator('[data-part="stage"]').getAttribute('style')).toContain('scale(1)')
  expect(await page.getByLabel('关闭').count()).toBe(1)
  await move([
    [187, 300],
    [210, 520],
  ])
  await soon(() => page.getByLabel('关闭').count()).toBe(0)
  await soon(() => page.locator('[data-hero="camp"]').isVisible()).toBe(true)
})

it('makes a long screenshot as wide as the page', async () => {
  const long = '<svg xmlns="http://www.w3.org/2000/svg" width="100" height="5000"/>'
  await page.route(/sea\.jpg/, (route) => route.fulfill({ contentType: 'image/svg+xml', body: long }))
  await page.reload()
  await page.getByLabel('sea').tap()
  await soon(width('sea')).toBeLessThan(20)
  await doubleTap([187, 400])
  await soon(async () => Math.round(await width('sea')())).toBe(375)
  await page.getByLabel('关闭').tap()
  await soon(() => page.getByLabel('关闭').count()).toBe(0)
  await page.unroute(/sea\.jpg/)
})

it('moves in a video that plays by itself, whose page a tap beside it closes', async () => {
  await page.reload()
  await page.getByText('单独播放').tap()
  const video = page.locator('video')
  await video.waitFor()
  const place = () =>
    page.evaluate(() => {
      const { currentTime, duration } = document.querySelector('video')!
      return currentTime / duration
    })
  await soon(place).toBeGreaterThan(0)
  await page.touchscreen.tap(187, 300)
  const bar = page.getByRole('slider')
  const { width: length } = (await bar.boundingBox())!
  await bar.tap({ position: { x: 0.7 * length, y: 5 } })
  await soon(place).toBeGreaterThan(0.65)
  expect(await video.isVisible()).toBe(true)
  await page.touchscreen.tap(4, 300)
  await video.waitFor({ state: 'detached' })
})
