import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { beforeEach, expect, it } from 'vitest'
import { connectivity } from '@/platform/connectivity/connectivity'
import { nav } from '@/platform/navigation'
import { DramaIndexController } from './DramaIndexController'

const DRAMAS = '/api/app/drama/info/pageDramaV4'
const [CITY, ANCIENT, MYSTERY] = [0, 1, 2]

beforeEach(() => nav.backTo('/'))

async function openIndex() {
  const index = await openPage(DramaIndexController, '/dramas/index')
  await when(() => index.categories.value !== null && shown(index).isLoaded)
  return index
}

const shown = (index: DramaIndexController) => index.dramasOf(index.selectedIndex)
const titles = (index: DramaIndexController) => shown(index).items.map(({ title }) => title)

it('shows each category its own dramas, however quickly one moves on', async () => {
  const index = await openIndex()
  const release = server.switches.hold(`${DRAMAS}?page=1&size=10&categoryId=202`)
  index.selectCategory(ANCIENT)
  index.selectCategory(MYSTERY)
  await when(() => shown(index).isLoaded)
  expect(shown(index).items.every(({ topics }) => !topics || topics.includes('悬疑'))).toBe(true)
  release()
  index.selectCategory(ANCIENT)
  await when(() => shown(index).isLoaded)
  expect(titles(index)).toContain('宫墙外的月亮')
  expect(titles(index)).not.toContain('末班列车')
})

it('shows all dramas in a category without an id', async () => {
  server.switches.change('/api/app/drama/info/categoryV1', () => [{ id: '', name: '全部' }])
  const index = await openIndex()
  await when(() => titles(index).length > 0)
  expect(titles(index)).toEqual(expect.arrayContaining(['宫墙外的月亮', '末班列车']))
})

it('has a category that was seen before as far as it was read, without asking again', async () => {
  const index = await openIndex()
  await shown(index).loadMore()
  const read = titles(index)
  expect(read.length).toBeGreaterThan(10)
  index.selectCategory(MYSTERY)
  await when(() => shown(index).isLoaded)
  server.switches.fail(DRAMAS)
  index.selectCategory(CITY)
  expect([titles(index), shown(index).state]).toEqual([read, 'idle'])
})

it('asks anew in another network, and keeps what one looks at until then', async () => {
  const index = await openIndex()
  index.selectCategory(MYSTERY)
  await when(() => shown(index).isLoaded)
  const before = titles(index)
  const drama = server.world.dramas.get('d6')
  server.world.dramas.all.splice(server.world.dramas.all.indexOf(drama), 1)
  connectivity.type = 'wifi'
  expect(titles(index)).toEqual(before)
  await when(() => !titles(index).includes(drama.title))
  index.selectCategory(CITY)
  await when(() => shown(index).isLoaded)
  expect(titles(index)).not.toContain(drama.title)
})
