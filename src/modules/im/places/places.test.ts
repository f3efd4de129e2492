import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { when } from '@tests/when'
import { beforeEach, expect, it, vi } from 'vitest'
import { nav } from '@/platform/navigation'
import { ChatLocationController } from './picker/ChatLocationController'
import { placeSearch } from './placeSearch'
import { wgs84ToGcj02 } from './wgs84ToGcj02'

const LAKE = { latitude: 30.2583, longitude: 120.1512 }

const phone = { getCurrentPosition: vi.fn() }

beforeEach(async () => {
  await signIn()
  vi.stubGlobal('isSecureContext', true)
  vi.stubGlobal('navigator', { onLine: true, geolocation: phone })
  phone.getCurrentPosition.mockImplementation((tell) =>
    tell({ coords: { latitude: 30.26064, longitude: 120.14652 } }),
  )
})

it.each([
  ['Beijing', 39.908823, 116.39747, 39.910226, 116.403714],
  ['Shanghai', 31.2304, 121.4737, 31.228458, 121.478223],
  ['London', 51.5, -0.12, 51.5, -0.12],
  ['the edge in the west', 30, 73.66, 30, 73.66],
  ['the edge in the north', 53.55, 120, 53.55, 120],
])('moves %s to where Chinese maps have it', (_, latitude, longitude, north, east) => {
  const moved = wgs84ToGcj02({ latitude, longitude })
  expect(moved.latitude).toBeCloseTo(north, 6)
  expect(moved.longitude).toBeCloseTo(east, 6)
})

it('reads what the provider leaves out, and passes over what has no place', async () => {
  const pois = [
    { name: '甲', address: [], location: '120.1,30.2', distance: 120 },
    { name: '乙', location: '120.1,30.2,5' },
    { name: '丙', address: '某路', location: '120,30' },
  ]
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(Response.json({ pois }))
  expect(await placeSearch.named('路')).toEqual([
    { name: '甲', address: '', latitude: 30.2, longitude: 120.1, distance: '120' },
    { name: '丙', address: '某路', latitude: 30, longitude: 120, distance: '' },
  ])
  server.switches.fail('/v3/')
  expect([await placeSearch.named('路'), await placeSearch.addressOf(LAKE)]).toEqual([[], ''])
})

it('offers what is around the phone, finds by name, and sends what is chosen', async () => {
  const page = await openPage(ChatLocationController, '/chat_location')
  const answer = nav.top!.closed
  await when(() => page.selected !== null)
  expect(page.selected).toMatchObject({ address: '当前位置', distance: '' })
  const names = page.activeList!.map(({ name }) => name)
  expect(names).toContain('断桥残雪')
  // Streets from the list are found too, and an unknown name finds nothing.
  const street = names.at(-1)!
  expect((await placeSearch.named(street)).map(({ name }) => name)).toContain(street)
  page.searchText = '学院路'
  await page.search()
  const distances = page.activeList!.map(({ distance }) => Number(distance))
  expect(distances).toEqual(distances.toSorted((one, other) => one - other))
  expect(distances[0]).toBeLessThan(2000)
  page.searchText = '没有的地方'
  await page.search()
  expect(page.activeList).toEqual([])

  page.searchText = ' 灵隐寺 '
  const search = page.search()
  expect(page.activeList).toBe(null)
  await search
  const [temple, stop] = page.activeList!
  expect([temple!.name, page.selected, Number(temple!.distance) > 4000]).toEqual(['灵隐寺', temple, true])
  page.select(stop!)
  expect(page.sight).toEqual({ latitude: stop!.latitude, longitude: stop!.longitude })
  page.onConfirm()
  expect(await answer).toEqual({ ...page.sight, name: '灵隐寺(公交站)' })
})

it('never sends a place that the user has left', async () => {
  const page = await openPage(ChatLocationController, '/chat_location')
  await when(() => page.selected !== null)
  page.onMove(LAKE)
  expect(page.selected).toBe(null)
  page.searchText = '灵隐寺'
  const search = page.search()
  page.onMove({ latitude: 39.9087, longitude: 116.3975 })
  await search
  expect([page.selected, page.searchText, page.isSearching]).toEqual([null, '', false])
  await when(() => page.selected !== null)
  expect(page.selected!.name).toContain('北京市')
})
