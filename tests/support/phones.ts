import type { Browser, BrowserContext, Page } from 'playwright-core'
import { settings } from '@/settings'
import type { LocalServer } from '../../server/startServer'
import { buildScript } from './buildApplication'
import { rememberToasts } from './toasts'

const rememberLogin = await buildScript('tests/support/rememberLogin.ts')

interface Remembering {
  rememberLogin(info: object): Promise<unknown>
}

/** A new phone without any stored data. */
export async function openPhone(browser: Browser, server: Pick<LocalServer, 'url'>): Promise<BrowserContext> {
  const phone = await browser.newContext({
    baseURL: server.url,
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    permissions: ['notifications', 'microphone', 'clipboard-write'],
  })
  // Long, because other work may slow down this machine.
  phone.setDefaultTimeout(60_000)
  await rememberToasts(phone)
  return phone
}

/** Prepares a phone as if the application had been used on it before. If `person` is given, they are signed in. */
export async function prepare(page: Page, server: LocalServer, person?: string) {
  const emptyPage = `${server.url}/empty`
  await page.route(emptyPage, (route) => route.fulfill({ contentType: 'text/html', body: '' }))
  await page.goto(emptyPage)
  // The browser doesn't cache anything while a route intercepts requests.
  await page.unroute(emptyPage)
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
