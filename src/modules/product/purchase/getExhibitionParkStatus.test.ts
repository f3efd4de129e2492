import { expect, it } from 'vitest'
import { type ExhibitionParkStatus, getExhibitionParkStatus } from './getExhibitionParkStatus'

const now = 2_000_000_000_000
const hour = 3600_000

it.each<[string, number[], ExhibitionParkStatus]>([
  ['in its window', [-1, 1], 1],
  ['before it', [1, 2], 2],
  ['after it', [-2, -1], 4],
  ['in the time for orders', [-3, 3, -1, 1], 1],
  ['in its window, before the time for orders', [-3, 3, 1, 2], 3],
  ['between its window and the time for orders', [-3, -1, 1, 2], -3],
  ['after both', [-4, -3, -2, -1], 4],
])('%s', (_, hours, status) => {
  const [gmtStart, gmtEnd, onlineGmtStart = 0, onlineGmtEnd = 0] = hours.map((at) => now + at * hour)
  const park = { gmtStart, gmtEnd, onlineGmtStart, onlineGmtEnd, forever: false }
  expect(getExhibitionParkStatus(park, now)).toBe(status)
  expect(getExhibitionParkStatus({ ...park, gmtStart: gmtStart / 1000, gmtEnd: gmtEnd / 1000 }, now)).toBe(
    status,
  )
  expect(getExhibitionParkStatus({ ...park, forever: true }, now)).toBe(-1)
})
