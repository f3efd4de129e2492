import type { Page } from 'playwright-core'
import { expect } from 'vitest'

/**
 * Waits until the phone keeps this version of the application whole: see `newerVersion`. "" is the one that was built.
 */
export const untilKept = (page: Page, version = '') =>
  expect
    .poll(() =>
      page.evaluate(async () => {
        const document = await (await caches.match('/'))?.text()
        return document === undefined ? null : (/data-version="(.)"/.exec(document)?.[1] ?? '')
      }),
    )
    .toBe(version)
