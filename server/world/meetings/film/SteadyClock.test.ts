import { expect, it } from 'vitest'
import { SteadyClock } from './SteadyClock'

it.each<[string, [timestamp: number, at: number][], number[]]>([
  [
    'a burst',
    [
      [0, 100],
      [20, 400],
      [40, 400],
    ],
    [100, 120, 140],
  ],
  [
    'a late beginning',
    [
      [0, 900],
      [20, 500],
      [40, 520],
    ],
    [900, 500, 520],
  ],
  [
    'a pause',
    [
      [0, 100],
      [5000, 120],
      [5020, 140],
    ],
    [100, 120, 140],
  ],
  [
    'another source',
    [
      [0, 100],
      [20, 9000],
      [40, 9020],
    ],
    [100, 9000, 9020],
  ],
  [
    'a timestamp that begins anew',
    [
      [2 ** 32 - 10, 100],
      [10, 120],
    ],
    [100, 120],
  ],
])('places packets after %s', (_, packets, placed) => {
  const clock = new SteadyClock(1)
  expect(packets.map(([timestamp, at]) => clock.place(timestamp, at))).toEqual(placed)
})
