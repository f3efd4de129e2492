import type { Locator, Page } from 'playwright-core'

const STEPS = 12
const REST = 8

/** Moves a finger down over the middle of the screen, or up for a negative distance. */
export const swipe = (page: Page, distance: number) =>
  drag(page, { x: 180, y: 400 - distance / 2 }, { x: 0, y: distance })

/** Moves a finger from the end of a row over half of its width. */
export async function swipeAside(row: Locator) {
  const { x, y, width, height } = (await row.boundingBox())!
  await drag(row.page(), { x: x + width - 20, y: y + height / 2 }, { x: -width / 2, y: 0 })
}

interface Place {
  x: number
  y: number
}

async function drag(page: Page, from: Place, by: Place) {
  const touch = await page.context().newCDPSession(page)
  const put = (type: 'touchStart' | 'touchMove', part: number, tremble = 0) =>
    touch.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: from.x + by.x * part, y: from.y + by.y * part + tremble }],
    })
  await put('touchStart', 0)
  for (let step = 1; step <= STEPS; step++) await put('touchMove', step / STEPS)
  // The finger rests before it leaves the screen. Otherwise the page would go on scrolling.
  for (let step = 0; step < REST; step++) await put('touchMove', 1, step % 2)
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await touch.detach()
  // After two frames the page has its new position, which the test can then measure.
  await page.evaluate(
    () => new Promise((stands) => requestAnimationFrame(() => requestAnimationFrame(stands))),
  )
}
