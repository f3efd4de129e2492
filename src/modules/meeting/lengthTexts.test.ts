/*
 * Checks the texts for lengths of time on both sides of a minute and an hour, where their forms
 * change.
 */
import { expect, it } from 'vitest'
import { badgeText, durationText, roughText, runningTime, shortText } from './lengthTexts'

it.each([
  [0, '00:00', '00:00', '0s', '0秒'],
  [59, '00:59', '00:59', '59s', '59秒'],
  [125, '02:05', '02:05', '2m5s', '2分钟'],
  [3599, '59:59', '59:59', '59m59s', '59分钟'],
  [3600, '01:00:00', '1:00:00', '1h0m', '1h0m'],
  [3725, '01:02:05', '1:02:05', '1h2m', '1h2m'],
  [36_061, '10:01:01', '10:01:01', '10h1m', '10h1m'],
])('writes %i seconds as %s, %s, %s and %s', (seconds, ...texts) => {
  // The order of the functions must match the order of the texts in each row above.
  expect([runningTime, badgeText, roughText, shortText].map((write) => write(seconds))).toEqual(texts)
})

// These are minutes, unlike the seconds above: 90 becomes one hour and a rest of 30, while 60
// leaves no rest to write.
it.each([
  [0, '不限时'],
  [45, '45分钟'],
  [60, '1小时'],
  [90, '1小时30分'],
])('plans %i minutes as %s', (minutes, text) => expect(durationText(minutes)).toBe(text))
