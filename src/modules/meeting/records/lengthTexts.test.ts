import { expect, it } from 'vitest'
import { badgeText, roughText, shortText } from './lengthTexts'

it.each([
  [0, '00:00', '0s', '0秒'],
  [59, '00:59', '59s', '59秒'],
  [125, '02:05', '2m5s', '2分钟'],
  [3600, '1:00:00', '1h0m', '1h0m'],
  [3725, '1:02:05', '1h2m', '1h2m'],
  [36_000, '10:00:00', '10h0m', '10h0m'],
])('writes %i seconds as %s, %s and %s', (seconds, badge, rough, short) => {
  expect([badgeText(seconds), roughText(seconds), shortText(seconds)]).toEqual([badge, rough, short])
})
