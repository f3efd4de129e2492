import { expect, it } from 'vitest'
import { clockText, roughText } from './lengthTexts'

it.each([
  [-1, '00:00', '00:00', null],
  [0, '00:00', '00:00', '0s'],
  [59, '00:59', '00:59', '59s'],
  [60, '01:00', '01:00', '1m0s'],
  [125, '02:05', '02:05', '2m5s'],
  [3600, '1:00:00', '01:00:00', '1h0m'],
  [3725, '1:02:05', '01:02:05', '1h2m'],
])('writes %i seconds as %s, %s and %s', (seconds, short, long, rough) => {
  expect([clockText(seconds), clockText(seconds, 2)]).toEqual([short, long])
  if (rough) expect(roughText(seconds)).toBe(rough)
})
