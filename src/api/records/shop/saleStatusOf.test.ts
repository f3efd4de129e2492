import { expect, it } from 'vitest'
import { SaleStatus, saleStatusOf } from './saleStatusOf'
import { Venue } from './Venue'

const now = 2_000_000_000_000
const hour = 3600_000

it.each<[string, number[], keyof typeof SaleStatus]>([
  ['in its window', [-1, 1], 'selling'],
  ['before it', [1, 2], 'notYet'],
  ['after it', [-2, -1], 'over'],
  ['in the time for orders', [-3, 3, -1, 1], 'selling'],
  ['in its window, before the time for orders', [-3, 3, 1, 2], 'beforeOrders'],
  ['between its window and the time for orders', [-3, -1, 1, 2], 'betweenWindows'],
  ['after both', [-4, -3, -2, -1], 'over'],
])('%s, told in ms or in seconds', (_, hours, status) => {
  const times = hours.map((at) => now + at * hour)
  for (const [gmtStart, gmtEnd, onlineGmtStart, onlineGmtEnd] of [times, times.map((time) => time / 1000)]) {
    const venue = Venue.parse({ gmtStart, gmtEnd, onlineGmtStart, onlineGmtEnd })
    expect(saleStatusOf(venue, now)).toBe(SaleStatus[status])
    expect(saleStatusOf({ ...venue, forever: true }, now)).toBe(SaleStatus.always)
  }
})
