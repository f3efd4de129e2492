import type { Page } from 'playwright-core'
import { tasksOf } from './tasksOf'

/** The longest time, in ms, that the page's main thread worked on our code between two frames. */
export async function longestFrame(page: Page, act: () => Promise<void>): Promise<number> {
  await page.evaluate(() => {
    const next = () => void requestAnimationFrame(next)
    next()
  })
  let [longest, sum] = [0, 0]
  for (const { ms, isFrame } of await tasksOf(page, act)) {
    sum += ms
    longest = Math.max(longest, sum)
    if (isFrame) sum = 0
  }
  return longest
}
