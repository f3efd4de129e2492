import { mkdirSync } from 'node:fs'
import type { BrowserContext, Page } from 'playwright-core'
import { it } from 'vitest'
import { settings } from '@/settings'
import { type LocalServer, startServer } from '../../server/startServer'
import { buildApplication, buildScript } from './buildApplication'
import { openBrowser } from './openBrowser'

const SCREENSHOTS = 'test-results'
const SPLASH_MS = 1000

// One server and one browser for all journeys of the run: starting them costs more than a journey does.
const server = await startServer({ dist: await buildApplication() })
const browser = await openBrowser()
const rememberLogin = await buildScript('tests/support/rememberLogin.ts')

export interface Journey {
  server: LocalServer
  /** A phone of its own, past the splash and the first start's sheet; signed in when a person is named: "小明". */
  openApp(person?: string): Promise<Page>
  /** Moves the time of the server and of all phones. */
  moveClock(ms: number): Promise<void>
}

/** What a person does, from a fresh world. An error on a page fails it; a failure leaves a picture of each phone. */
export function journey(name: string, walk: (journey: Journey) => Promise<void>) {
  it(name, async () => {
    server.reset()
    const phones: BrowserContext[] = []
    const errors: Error[] = []

    const moveClock = async (ms: number) => {
      server.world.clock.move(ms)
      await Promise.all(phones.map((phone) => phone.clock.fastForward(ms)))
    }
    const openApp = async (person?: string) => {
      const phone = await openPhone()
      phones.push(phone)
      phone.on('weberror', (error) => errors.push(error.error()))
      const page = await phone.newPage()
      await prepare(page, person)
      await page.goto('/')
      await page.getByAltText('萤伴').waitFor()
      await moveClock(SPLASH_MS)
      await page.getByRole('navigation').waitFor()
      return page
    }

    try {
      await walk({ server, openApp, moveClock })
      if (errors.length) throw errors[0]
    } catch (error) {
      await takePictures(name, phones)
      throw error
    } finally {
      await Promise.all(phones.map((phone) => phone.close()))
    }
  })
}

async function openPhone(): Promise<BrowserContext> {
  const phone = await browser.newContext({
    baseURL: server.url,
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
  })
  phone.setDefaultTimeout(20_000)
  await phone.clock.install({ time: server.world.clock.now() })
  return phone
}

/** As if the application had been used on this phone before, and this person had signed in. */
async function prepare(page: Page, person?: string) {
  const emptyPage = `${server.url}/empty`
  await page.route(emptyPage, (route) => route.fulfill({ contentType: 'text/html', body: '' }))
  await page.goto(emptyPage)
  await page.evaluate(
    (version) => localStorage.setItem('lastShownDialogVersion', JSON.stringify(version)),
    settings.appVersion,
  )
  if (!person) return
  const account = server.world.accounts.all().find(({ nickName }) => nickName === person)
  if (!account) throw new Error(`Nobody is called ${person}`)
  await page.addScriptTag({ content: rememberLogin })
  const login = server.world.sessions.start(account.id)
  await page.evaluate((info) => (globalThis as unknown as Remembering).rememberLogin(info), login)
}

interface Remembering {
  rememberLogin(info: object): Promise<unknown>
}

async function takePictures(name: string, phones: BrowserContext[]) {
  mkdirSync(SCREENSHOTS, { recursive: true })
  const pages = phones.flatMap((phone) => phone.pages())
  await Promise.all(
    pages.map((page, at) =>
      page.screenshot({ path: `${SCREENSHOTS}/${name}-${at + 1}.png` }).catch(() => {}),
    ),
  )
}
