import { describe, expect, it } from 'vitest'
import {
  fixedAmount,
  plainAmount,
  plainPoints,
  pointsText,
  splitAmount,
  sumOf,
  totalOf,
  trimmedAmount,
} from './amounts'

const cases = new Map<unknown, [args: unknown[], text: unknown][]>([
  [
    plainAmount,
    [
      [[99], '99.0'],
      [[12.5], '12.5'],
      [[59.99], '59.99'],
      [[79.9049], '79.9'],
      [[99.999], '100.0'],
      [[0], '0.0'],
      [[null], ''],
    ],
  ],
  [
    plainPoints,
    [
      [[120], '120.0'],
      [[0.3333], '0.3333'],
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
      [[[33.3333, 33.3333, 33.3334]], 100],
      [[[]], 0],
    ],
  ],
  [
    totalOf,
    [
      [[19.9, 3], 59.7],
      [[79.9049, 3], 239.71],
    ],
  ],
])

describe.each([...cases])('%o', (write, rows) => {
  it.each(rows)('writes %j as %j', (args, text) =>
    expect((write as (...args: unknown[]) => unknown)(...args)).toEqual(text),
  )
})
