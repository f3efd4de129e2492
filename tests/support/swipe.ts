import type { Page } from 'playwright-core'

const STEPS = 12
const REST = 8

/** Moves a finger down, or with a negative distance up, over the middle of the screen. */
export async function swipe(page: Page, distance: number) {
  const touch = await page.context().newCDPSession(page)
  const put = (type: 'touchStart' | 'touchMove', moved: number) =>
    touch.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: 180, y: 400 - distance / 2 + moved }],
    })
  await put('touchStart', 0)
  for (let step = 1; step <= STEPS; step++) await put('touchMove', (distance * step) / STEPS)
  // A finger that rests before it lifts leaves the page where it is.
  for (let step = 0; step < REST; step++) await put('touchMove', distance + (step % 2))
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await touch.detach()
}
