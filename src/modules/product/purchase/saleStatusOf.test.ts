import { expect, it } from 'vitest'
import { type SaleStatus, saleStatusOf } from './saleStatusOf'

const now = 2_000_000_000_000
const hour = 3600_000

it.each<[string, number[], SaleStatus]>([
  ['in its window', [-1, 1], 1],
  ['before it', [1, 2], 2],
  ['after it', [-2, -1], 4],
  ['in the time for orders', [-3, 3, -1, 1], 1],
  ['in its window, before the time for orders', [-3, 3, 1, 2], 3],
  ['between its window and the time for orders', [-3, -1, 1, 2], -3],
  ['after both', [-4, -3, -2, -1], 4],
])('%s', (_, hours, status) => {
  const [gmtStart = 0, gmtEnd = 0, onlineGmtStart = 0, onlineGmtEnd = 0] = hours.map((at) => now + at * hour)
  const venue = { gmtStart, gmtEnd, onlineGmtStart, onlineGmtEnd, forever: false }
  expect(saleStatusOf(venue, now)).toBe(status)
  expect(saleStatusOf({ ...venue, gmtStart: gmtStart / 1000, gmtEnd: gmtEnd / 1000 }, now)).toBe(status)
  expect(saleStatusOf({ ...venue, forever: true }, now)).toBe(-1)
})
