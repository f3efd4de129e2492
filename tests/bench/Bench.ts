import { swipe } from '@tests/swipe'
import type { Page } from 'playwright-core'
import type { LocalServer } from '../../server/startServer'

const SWIPES = 10

/** One line of the table: what the application takes, and what the simplest page does for the same. */
export interface Row {
  what: string
  unit: 'ms' | 'KB' | ''
  value: number
  simplest: number
  /** Not to be exceeded, where there is one. */
  goal?: number
}

export interface Bench {
  server: LocalServer
  /** A page on a phone of its own, a quarter as fast as this machine; signed in when a person is named. */
  openPage(person?: string): Promise<Page>
}

/** A file in this folder with such a default export adds its rows to `npm run bench`. */
export type Measure = (bench: Bench) => Promise<Row[]>

export function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!
}

/** How long the slower frames take while a finger moves over the list: down, or up for a negative distance. */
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
