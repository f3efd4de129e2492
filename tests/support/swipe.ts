import type { Page } from 'playwright-core'

const STEPS = 20

/** Moves a finger down, or with a negative distance up, over the middle of the screen. */
export async function swipe(page: Page, distance: number) {
  const touch = await page.context().newCDPSession(page)
  const start = 400 - distance / 2
  await touch.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x: 180, y: start }],
  })
  for (let step = 1; step <= STEPS; step++) {
    const y = start + (distance * step) / STEPS
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: 180, y }] })
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await touch.detach()
}
