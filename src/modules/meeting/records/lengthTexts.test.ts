import { expect, it } from 'vitest'
import { badgeText, roughText } from './lengthTexts'

it.each([
  [0, '00:00', '0s'],
  [59, '00:59', '59s'],
  [125, '02:05', '2m5s'],
  [3600, '1:00:00', '1h0m'],
  [3725, '1:02:05', '1h2m'],
  [36_000, '10:00:00', '10h0m'],
])('writes %i seconds as %s and %s', (seconds, badge, rough) => {
  expect([badgeText(seconds), roughText(seconds)]).toEqual([badge, rough])
})
