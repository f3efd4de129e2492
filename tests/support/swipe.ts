import type { Locator, Page } from 'playwright-core'

const STEPS = 12
const REST = 8

/** Moves a finger down, or with a negative distance up, over the middle of the screen. */
export const swipe = (page: Page, distance: number) =>
  drag(page, { x: 180, y: 400 - distance / 2 }, { x: 0, y: distance })

/** Moves a finger from the end of a row over half of it. */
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
  // A finger that rests before it lifts leaves the page where it is.
  for (let step = 0; step < REST; step++) await put('touchMove', 1, step % 2)
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await touch.detach()
  // Where it has moved the page to can be measured from then on.
  await page.evaluate(
    () => new Promise((stands) => requestAnimationFrame(() => requestAnimationFrame(stands))),
  )
}
