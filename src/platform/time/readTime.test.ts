import { expect, it } from 'vitest'
import { readTime } from './readTime'

const local = new Date(2026, 2, 5, 9, 30).getTime()

it.each([
  ['2026-03-05 09:30:00', local],
  ['2026-03-05T09:30', local],
  ['2026-03-05T09:30:00.250', local + 250],
  ['2026-03-05T09:30:00Z', Date.UTC(2026, 2, 5, 9, 30)],
  ['2026-03-05', new Date(2026, 2, 5).getTime()],
  ['2026-13-05 09:30:00', Number.NaN],
  ['next week', Number.NaN],
  ['', Number.NaN],
])('reads %s', (text, moment) => expect(readTime(text)).toBe(moment))
