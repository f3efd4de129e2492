import type { Page } from 'playwright-core'
import type { LocalServer } from '../../server/startServer'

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
