import { swipe } from '@tests/swipe'
import type { Page } from 'playwright-core'
import type { LocalServer } from '../../server/startServer'

const SWIPES = 10

/** One line of the table: the value for the application, and the value for the simplest page that does the same. */
export interface Row {
  what: string
  unit: 'ms' | 'KB' | ''
  value: number
  simplest: number
  /** The largest acceptable value, if there is one. */
  goal?: number
}

export interface Bench {
  server: LocalServer
  /**
   * Opens a page on a new phone. If `person` is given, they are signed in. `slowdown` says how many times slower than
   * this machine the phone is; usually four times. Set here, it also holds for the pages that are loaded later.
   */
  openPage(person?: string, slowdown?: number): Promise<Page>
}

/** The type of the default export of each file that adds its rows to `npm run bench`. */
export type Measure = (bench: Bench) => Promise<Row[]>

export function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!
}

/** The time between frames in the slower ones, while a finger scrolls the list: down, or up for a negative distance. */
export async function frameTime(page: Page, distance = 600): Promise<number> {
  const frames = page.evaluate(
    (ms) =>
      new Promise<number[]>((resolve) => {
        const times: number[] = []
        const start = performance.now()
        let last = start
        const frame = () => {
          const now = performance.now()
          times.push(now - last)
          last = now
          if (now - start < ms) requestAnimationFrame(frame)
          else resolve(times)
        }
        requestAnimationFrame(frame)
      }),
    4000,
  )
  for (let at = 0; at < SWIPES; at++) await swipe(page, distance)
  const sorted = (await frames).toSorted((a, b) => a - b)
  return sorted[Math.floor(sorted.length * 0.95)]!
}
