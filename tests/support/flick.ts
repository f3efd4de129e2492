import type { Page } from 'playwright-core'

const STEPS = 8
const STEP_MS = 10

/** A quick swipe whose finger is still moving when it leaves the screen: down, or up for a negative distance. */
export async function flick(page: Page, distance: number) {
  const touch = await page.context().newCDPSession(page)
  const end = Date.now() / 1000
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', step: number) =>
    touch.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x: 180, y: 400 - distance / 2 + (distance * step) / STEPS }],
      // The time is given, because on a busy machine the swipe would otherwise seem slow.
      timestamp: end - ((STEPS - step) * STEP_MS) / 1000,
    })
  const steps = Array.from({ length: STEPS }, (_, step) => send(step ? 'touchMove' : 'touchStart', step))
  await Promise.all([...steps, send('touchMove', STEPS), send('touchEnd', STEPS)])
  await touch.detach()
}
