import { describe, expect, it } from 'vitest'
import { countText } from './countText'
import { deliveryText, saleStartText, timeText, validityText } from './dates'

const cases = new Map<unknown, [args: unknown[], text: unknown][]>([
  [
    countText,
    [
      [[9999], '9999'],
      [[10_000], '1万'],
      [[25_000], '3万'],
      [[99_999_999], '10000万'],
      [[120_000_000], '1.2亿'],
    ],
  ],
  [
    timeText,
    [
      [['2026-03-05T09:30:00'], '2026-03-05 09:30:00'],
      [['2026-03-05 09:30:00.250'], '2026-03-05 09:30:00'],
      [[''], ''],
    ],
  ],
  [
    saleStartText,
    [
      [[new Date(2026, 2, 5, 9, 30).getTime()], '03月05 09:30开启购买'],
      [[Number.POSITIVE_INFINITY], '暂未开售'],
    ],
  ],
  [
    deliveryText,
    [
      [[new Date(2026, 0, 30, 12).getTime()], '2月2日送达'],
      [[new Date(2028, 1, 27, 12).getTime()], '3月1日送达'],
    ],
  ],
  [
    validityText,
    [
      [
        [new Date(2026, 0, 1).getTime() / 1000, new Date(2026, 11, 31).getTime() / 1000],
        '2026-01-01至2026-12-31',
      ],
      [[5, null], '至'],
    ],
  ],
])

describe.each([...cases])('%o', (write, rows) => {
  it.each(rows)('writes %j as %j', (args, text) =>
    expect((write as (...args: unknown[]) => unknown)(...args)).toEqual(text),
  )
})
