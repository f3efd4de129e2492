import { mkdirSync, writeFileSync } from 'node:fs'
import type { BrowserContext, Page } from 'playwright-core'
import { inject, it } from 'vitest'
import { pause } from '@/platform/time/pause'
import { type LocalServer, startServer } from '../../server/startServer'
import { asPerson } from './asPerson'
import { holdBeforeCameras } from './cameraFilm'
import { openBrowser } from './openBrowser'
import { openPhone, prepare } from './phones'
import { setPhoneTime } from './phoneTime'
import { setRoom } from './setRoom'
import { rememberTouches, touchesOf } from './touches'

const SCREENSHOTS = 'test-results'
const PICTURE_MS = 5000
const SPLASH_MS = 1000
/** Films play this much slower, so that even the shortest one of a drama lasts longer than any wait. */
const SLOWNESS = 4

const dist = inject('dist')
/** The folders of the application on the servers that answer by turns. */
let deployed = [dist]
let turn = 0

// All journeys of a worker share one server and one browser, because starting them takes longer than a journey.
const server = await startServer({ dist: () => deployed[turn++ % deployed.length]! })
const browser = await openBrowser()

export interface Journey {
  server: LocalServer
  /**
   * Opens the application on a new phone, after the splash screen and the first start's dialog. If `person` is given,
   * for example "小明", they are signed in. The phone has room for no more than `room` bytes, which `setRoom` can change.
   */
  openApp(person?: string, address?: string, room?: number): Promise<Page>
  /**
   * Puts versions of the application on the servers: with several, each request may meet another one. Without any, it
   * is the version that was built.
   */
  deploy(...versions: string[]): void
  /** Moves the time of the server and of all phones. Timers of 0.6 s or longer run only by this. */
  moveClock(ms: number): Promise<void>
}

/**
 * A test that does what a person would do, beginning with fresh data. It also fails if a page has an error. After a
 * failure there is a picture of each phone.
 */
export function journey(name: string, walk: (journey: Journey) => Promise<void>) {
  it(name, async () => {
    server.reset()
    const deploy = (...versions: string[]) => {
      deployed = versions.length ? versions : [dist]
    }
    deploy()
    server.world.clock.waitToBeMoved()
    holdBeforeCameras()
    const phones: BrowserContext[] = []
    const errors: Error[] = []

    const moveClock = async (ms: number) => {
      // Whoever asked meanwhile would take the difference for their phone's fault.
      const answer = server.switches.hold('/api/app')
      server.world.clock.move(ms)
      // One after the other, so that the order is always the same if two phones do something at the same moment.
      for (const phone of phones) await setTime(phone)
      answer()
    }
    const setTime = (phone: BrowserContext) => setPhoneTime(phone, server.world.clock.ahead)
    const passSplash = async (page: Page) => {
      await page.locator('[data-route]').first().waitFor({ state: 'attached' })
      await page.locator('[data-route="/splash"]').waitFor({ state: 'detached' })
    }
    const openApp = async (person?: string, address = '/', room?: number) => {
      const phone = await openPhone(browser, server)
      phones.push(phone)
      await setTime(phone)
      await phone.addInitScript(openLongAgo, SPLASH_MS)
      await phone.addInitScript(playSlowly, SLOWNESS)
      await rememberTouches(phone)
      phone.on('weberror', (weberror) => {
        const error = weberror.error()
        // Older versions of Chromium say so when a size is told one frame later.
        if (!String(error).includes('ResizeObserver loop')) errors.push(error)
      })
      const page = await phone.newPage()
      if (room) await setRoom(page, server.url, room)
      await prepare(page, server, person)
      asPerson(page, passSplash)
      await page.goto(address)
      return page
    }

    try {
      await walk({ server, openApp, deploy, moveClock })
      if (errors.length) throw errors[0]
    } catch (error) {
      await takePictures(name, phones)
      // If the test has waited in vain, an error on the page is often the reason.
      if (error instanceof Error && errors.length && error !== errors[0]) error.cause = errors[0]
      throw error
    } finally {
      await Promise.all(phones.map((phone) => phone.close()))
    }
  })
}

/**
 * Runs in the page. It makes the page believe that it was opened `ms` earlier, so that the splash screen ends at once.
 */
function openLongAgo(ms: number) {
  const sinceOpened = performance.now.bind(performance)
  performance.now = () => sinceOpened() + ms
}

/** Runs in the page. Slows down films and voices, so that none ends before a busy machine has looked at it. */
function playSlowly(slowness: number) {
  const media = HTMLMediaElement.prototype
  const { set } = Object.getOwnPropertyDescriptor(media, 'playbackRate')!
  Object.defineProperty(media, 'playbackRate', {
    set(this: HTMLMediaElement, speed: number) {
      set!.call(this, speed / slowness)
    },
  })
}

async function takePictures(name: string, phones: BrowserContext[]) {
  mkdirSync(SCREENSHOTS, { recursive: true })
  const pages = phones.flatMap((phone) => phone.pages())
  await Promise.all(
    pages.map(async (page, at) => {
      const path = `${SCREENSHOTS}/${name}-${at + 1}`
      await page.screenshot({ path: `${path}.png`, timeout: PICTURE_MS }).catch(() => {})
      const shown = page.locator('body').ariaSnapshot({ timeout: PICTURE_MS })
      // A page that is being loaded doesn't answer before it is there, and it may never be.
      const silence = pause(PICTURE_MS).then(() => 'The page doesn’t answer.')
      const texts = await Promise.all(
        [touchesOf(page), shown].map((text) => Promise.race([text.catch(String), silence])),
      )
      writeFileSync(`${path}.txt`, texts.join('\n\n'))
    }),
  )
}
