import type { FrameLocator, Page } from 'playwright-core'

/**
 * The page of another application in its frame, as soon as it can be tapped. For a moment the page around the frame
 * holds off second taps, which playwright doesn't notice.
 */
export async function otherApp(page: Page, title?: string): Promise<FrameLocator> {
  const selector = title ? `iframe[title=${title}]` : 'iframe'
  await page.locator(selector).waitFor()
  await page.waitForFunction(
    () => getComputedStyle(document.querySelector('[class*="_shield_"]')!).visibility === 'hidden',
  )
  return page.frameLocator(selector)
}
