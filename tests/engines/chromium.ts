/*
 * Provides two engines that differ in how they find their program and share one way to start it. A
 * start opens a browser, a phone context with the given address as its base, and one page, and
 * wraps them as a phone. Touches go through a DevTools session, while the rest uses the page's own
 * methods.
 */
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { brotliDecompressSync } from 'node:zlib'
import { openBrowser } from '@tests/openBrowser'
import { openPhone } from '@tests/phones'
import { chromium as playwrights } from 'playwright-core'
import { findChromium } from '../../scripts/findChromium.mjs'
import type { Engine, Point } from './Phone'

const start: Engine['start'] = async (binary, url) => {
  const browser = await openBrowser(binary)
  const context = await openPhone(browser, { url })
  const page = await context.newPage()
  const screen = await context.newCDPSession(page)
  return {
    browser: `Chromium ${browser.version()}`,
    open: async (address) => void (await page.goto(address)),
    run: (script) => page.evaluate(script),
    async touch(path, ms) {
      const began = Date.now()
      // The browser expects seconds, hence the division. At touchEnd no points are given, which
      // says that no finger is left.
      const put = (type: 'touchStart' | 'touchMove' | 'touchEnd', at: number, ...touchPoints: Point[]) =>
        // The time is given, because on a busy machine the finger would otherwise seem slow.
        screen.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: (began + at) / 1000 })
      await put('touchStart', 0, path[0]!)
      // The path needs at least one point, and the first is sent twice, as start and as first
      // move. With 13 points in 130 ms, the moves are stamped 10, 20 and so on up to 130, and the
      // end also 130.
      for (const [step, point] of path.entries()) {
        await page.waitForTimeout(ms / path.length)
        await put('touchMove', ((step + 1) * ms) / path.length, point)
      }
      await put('touchEnd', ms)
    },
    type: (text) => page.keyboard.type(text),
    picture: async () => (await page.screenshot()).toString('base64'),
    close: () => browser.close(),
  }
}

export const chromium: Engine = {
  name: 'Chromium',
  find: () => [findChromium() ?? playwrights.executablePath()],
  howToGet: '`npm test` installs it',
  start,
}

/** Beside it the browser is unpacked, when it is first needed. */
const PACKED = 'node_modules/@sparticuz/chromium/bin/chromium.br'

/** What most phones have is some years old. */
export const oldChromium: Engine = {
  name: 'an old Chromium',
  find() {
    // Several programs are separated by commas: 'a,b' gives two, and an unset variable none.
    const named = process.env.OLD_CHROMIUM?.split(',') ?? []
    if (!existsSync(PACKED)) return named
    const binary = resolve(PACKED.replace('.br', ''))
    // Unpacked once and found again on later runs. The mode makes the file executable, without
    // which it couldn't be started.
    if (!existsSync(binary))
      writeFileSync(binary, brotliDecompressSync(readFileSync(PACKED)), { mode: 0o755 })
    return [...named, binary]
  },
  howToGet: 'npm install --no-save @sparticuz/chromium@114.0.0; or OLD_CHROMIUM=<program>,<program>',
  start,
}
