import { expect, it } from 'vitest'
import { StartTimes } from './StartTimes'

const at = (day: number, hour: number, minute: number) => new Date(2025, 2, day, hour, minute).getTime()

it('offers a week from now on, in steps of five minutes', () => {
  const times = new StartTimes(at(7, 22, 52))
  const { days } = times
  expect(days.map((day) => times.dayText(day))).toEqual([
    '今天',
    '3月8日 周六',
    '3月9日 周日',
    '3月10日 周一',
    '3月11日 周二',
    '3月12日 周三',
    '3月13日 周四',
    '3月14日 周五',
  ])
  expect(times.hoursOf(days[0]!)).toEqual([22, 23])
  expect(times.minutesOf(days[0]!, 22)).toEqual([55])
  expect(times.hoursOf(days[7]!).at(-1)).toBe(22)
  expect(times.minutesOf(days[7]!, 22).at(-1)).toBe(50)
  expect(times.nearest({ day: days[0]!, hour: 9, minute: 0 })).toBe(at(7, 22, 55))
})

it.each([
  [at(7, 10, 7), at(7, 10, 30)],
  [at(7, 10, 30), at(7, 11, 0)],
  [at(7, 23, 58), at(8, 0, 0)],
])('begins with the next half hour', (now, half) => {
  const times = new StartTimes(now)
  expect(times.nextHalfHour).toBe(half)
  expect(times.days).toContain(times.partsOf(half).day)
})
