import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { beforeAll, beforeEach, expect, it } from 'vitest'
import { Dictionaries } from '@/core/dictionaries/Dictionaries'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { DramaFilterController } from './DramaFilterController'

beforeAll(() => find(Dictionaries).load())
beforeEach(() => nav.backTo('/'))

const titles = ({ dramas }: DramaFilterController) => dramas.items.map(({ title }) => title)

it('finds what meets all conditions, in the order of their sections', async () => {
  const filter = await openPage(DramaFilterController, '/drama/filter')
  await when(() => filter.dramas.isLoaded)
  await filter.dramas.loadMore()
  expect(titles(filter).length).toBeGreaterThan(10)

  const release = server.switches.hold('/api/app/drama/info/pageDramaV4?page=1&size=10&targetList=%E6%9B%B4')
  filter.toggleSelection('state', '更新中')
  expect(titles(filter)).toEqual([])
  filter.toggleSelection('theme', '逆袭')
  expect(filter.conditions).toBe('逆袭,更新中')
  await when(() => filter.dramas.isLoaded)
  release()
  expect(titles(filter)).toEqual(['草原上的约定', '天台上的早餐店'])

  filter.toggleSelection('theme', '逆袭')
  filter.toggleSelection('state', null)
  expect(filter.conditions).toBe('')
  await when(() => filter.dramas.isLoaded)
  expect(titles(filter)).toHaveLength(10)
})

it('knows new releases by conditions of their own', async () => {
  const filter = await openPage(DramaFilterController, '/drama/drama_new_releases')
  await when(() => filter.dramas.isLoaded)
  filter.toggleSelection('theme', '悬疑')
  filter.toggleSelection('released', '今日')
  expect(filter.conditions).toBe('今日,悬疑')
  await when(() => filter.dramas.isLoaded)
  expect(titles(filter)).toEqual(['雨停之前'])
})
