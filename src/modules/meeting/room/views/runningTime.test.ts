import { expect, it } from 'vitest'
import { runningTime } from './runningTime'

it.each([
  [59, '00:59'],
  [3599, '59:59'],
  [3600, '01:00:00'],
  [36061, '10:01:01'],
])('writes %i seconds as %s', (seconds, text) => expect(runningTime(seconds)).toBe(text))
