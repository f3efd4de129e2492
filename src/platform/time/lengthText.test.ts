import { expect, it } from 'vitest'
import { lengthText } from './lengthText'

it.each([
  [75.4, 'mm:ss', '01:15'],
  [6000, 'mm:ss', '100:00'],
  [65, 'm:ss', '1:05'],
  [7509, 'h:mm:ss', '2:05:09'],
  [100 * 3600, 'h:mm:ss', '100:00:00'],
  [76 * 3600, 'd天h时mm分ss秒', '3天4时00分00秒'],
  [90_061, 'd:hh:mm:ss', '1:01:01:01'],
  [-5, 'd:hh:mm:ss', '0:00:00:00'],
])('writes %d s as "%s": %s', (seconds, pattern, text) => expect(lengthText(seconds, pattern)).toBe(text))
