import type { Page } from 'playwright-core'

/**
 * The phone has room for so many bytes of the application's data, as long as the page is open. A browser that has seen
 * more room believes in it for half a minute, so the first limit has to come before any data.
 */
export async function setRoom(page: Page, origin: string, bytes: number) {
  const browser = await page.context().newCDPSession(page)
  await browser.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: Math.round(bytes) })
}
