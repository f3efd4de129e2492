import { describe, expect, it } from 'vitest'
import {
  clockText,
  countdownParts,
  countText,
  daysText,
  deliveryText,
  fixedAmount,
  plainAmount,
  pointsText,
  saleStartText,
  splitAmount,
  sumOf,
  timeText,
  totalOf,
  trimmedAmount,
  validityText,
} from './texts'

const cases = new Map<unknown, [args: unknown[], text: unknown][]>([
  [
    plainAmount,
    [
      [[99], '99.0'],
      [[12.5], '12.5'],
      [[59.99], '59.99'],
      [[0], '0.0'],
      [[null], ''],
    ],
  ],
  [
    fixedAmount,
    [
      [[99], '99.00'],
      [[59.7], '59.70'],
      [[1.005], '1.01'],
      [[-3], '-3.00'],
    ],
  ],
  [
    trimmedAmount,
    [
      [[12.5], '12.5'],
      [[100], '100'],
      [[0.05], '0.05'],
      [[0], '0'],
    ],
  ],
  [
    pointsText,
    [
      [[120], '120'],
      [[2.5], '2.5'],
      [[1 / 3], '0.3333'],
    ],
  ],
  [
    splitAmount,
    [
      [['59.90'], ['59.', '90']],
      [['59'], ['59', '']],
    ],
  ],
  [
    sumOf,
    [
      [[[10.1, 20.2]], 30.3],
      [[[]], 0],
    ],
  ],
  [totalOf, [[[19.9, 3], 59.7]]],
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
  [saleStartText, [[[new Date(2026, 2, 5, 9, 30).getTime()], '03月05 09:30开启购买']]],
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
  [
    countdownParts,
    [
      [[90_061_000], { days: 1, hours: '01', minutes: '01', seconds: '01' }],
      [[1900], { days: 0, hours: '00', minutes: '00', seconds: '01' }],
      [[-5000], { days: 0, hours: '00', minutes: '00', seconds: '00' }],
    ],
  ],
  [
    clockText,
    [
      [[7_509_000], '2:05:09'],
      [[100 * 3600_000], '100:00:00'],
    ],
  ],
  [
    daysText,
    [
      [[76 * 3600_000], '3天4时00分00秒'],
      [[59_000], '0天0时00分59秒'],
    ],
  ],
])

describe.each([...cases])('%o', (write, rows) => {
  it.each(rows)('writes %j as %j', (args, text) =>
    expect((write as (...args: unknown[]) => unknown)(...args)).toEqual(text),
  )
})
