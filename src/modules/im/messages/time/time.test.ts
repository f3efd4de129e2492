/*
 * Checks the texts that chats show for times and dates, in Chinese and English. Every test runs
 * with the clock frozen at Wednesday 18 March 2026, 10:00, so words like "yesterday" have a fixed
 * meaning. The language is shared state: a test may switch to English, and the hook after it
 * switches back.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { language } from '@/design/strings/language'
import { messageSchema } from '@/platform/im_engine/records'
import { preferences } from '@/platform/preferences/preferences'
import { formatTime } from '@/platform/time/formatTime'
import { serverTime } from '@/platform/time/serverTime'
import { chatTimeText } from './chatTimeText'
import { dayPattern, momentPattern } from './datePatterns'
import { dayKey } from './dayKey'
import { markNewTimes } from './markNewTimes'

async function speak(code: 'zh' | 'en') {
  preferences.set('language', code === 'zh' ? 1 : 2)
  await language.follow()
}

// Only Date is faked. Real timers keep running, so awaited work such as the language change can
// still finish.
beforeEach(() => vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 18, 10, 0) })) // a Wednesday
afterEach(() => {
  vi.useRealTimers()
  // Returning the promise makes vitest wait until Chinese is back, which the first expectations of
  // the next test need.
  return speak('zh')
})

it.each([
  ['today', new Date(2026, 2, 18, 9, 5), '09:05', '09:05'],
  ['yesterday', new Date(2026, 2, 17, 23, 59), '昨天 23:59', 'Yesterday 23:59'],
  ['on Monday', new Date(2026, 2, 16, 8, 0), '星期一 08:00', 'Monday 08:00'],
  ['late last Sunday', new Date(2026, 2, 15, 23, 0), '星期日 23:00', 'Sunday 23:00'],
  ['early last Sunday', new Date(2026, 2, 15, 9, 0), '03月15 09:00', '03/15 09:00'],
  ['last year', new Date(2025, 11, 31, 9, 0), '2025年12月31 09:00', '2025/12/31 09:00'],
])('writes a time of %s', async (_, date, zh, en) => {
  expect(chatTimeText(date.getTime())).toBe(zh)
  await speak('en')
  expect(chatTimeText(date.getTime())).toBe(en)
})

it('has the same day as everybody on a phone whose clock is wrong', () => {
  serverTime.learn(new Date(2026, 2, 19, 1, 0).getTime())
  expect(dayKey()).toBe('2026-03-19')
  // The hooks don't reset what serverTime has learned, so the test sets it back itself.
  serverTime.learn(Date.now())
})

it('writes whole dates', async () => {
  const moment = new Date(2026, 2, 5, 9, 3, 7).getTime()
  expect(formatTime(moment, dayPattern())).toBe('2026年03月05日')
  await speak('en')
  expect(formatTime(moment, momentPattern())).toBe('2026/03/05 09:03:07')
})

it('shows a chat’s time first and after six quiet minutes', () => {
  const at = (...minutes: number[]) =>
    markNewTimes(minutes.map((minute) => messageSchema.parse({ sendTime: minute * 60_000 })))
  const marks = (messages: ReturnType<typeof at>) => messages.map(({ exMap }) => exMap?.showTime === true)
  // The silence counts from the last marked message: 606 is one minute after 605 but six after
  // 600, and exactly six is enough. 611 is five after 606.
  expect(marks(at(600, 605, 606, 611))).toEqual([true, false, true, false])
  // A first message without a send time leaves the whole list unmarked, even across 606 minutes.
  expect(marks(at(0, 606))).toEqual([false, false])
})
