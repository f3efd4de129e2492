import type { FrameLocator, Page } from 'playwright-core'

/**
 * A page of another application in its frame, as soon as a finger reaches it: what holds off second taps lies outside the
 * frame, where playwright doesn't look before it taps.
 */
export async function otherApp(page: Page, title?: string): Promise<FrameLocator> {
  const selector = title ? `iframe[title=${title}]` : 'iframe'
  await page.locator(selector).waitFor()
  await page.waitForFunction(
    () => getComputedStyle(document.querySelector('[class*="_shield_"]')!).visibility === 'hidden',
  )
  return page.frameLocator(selector)
}
