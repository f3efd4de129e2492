import { openPage, reloadPage } from '@tests/openPage'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { expect, it } from 'vitest'
import { nav } from '@/platform/navigation'
import { preferences } from '@/platform/preferences/preferences'
import { SearchProductController } from './SearchProductController'

const PRODUCTS = '/api/app/mall/product/page'

function openSearch(category2LevelId?: string) {
  nav.backTo('/')
  return openPage(SearchProductController, '/product/search', { category2LevelId })
}

const names = (search: SearchProductController) => search.searchResults?.items.map(({ name }) => name)

it('finds products by a word, in the order that is chosen', async () => {
  const search = await openSearch()
  await search.search(' 跑鞋 ')
  expect(names(search)).toEqual(['云感缓震跑鞋'])
  expect([search.text, search.searchHistory.words]).toEqual([' 跑鞋 ', ['跑鞋']])

  await search.search('运动鞋')
  await search.switchTab(2)
  const sales = search.searchResults!.items.map(({ sale }) => sale)
  expect(sales).toEqual(sales.toSorted((a, b) => b - a))
})

it('shows the same results after a reload, as when the phone has ended the page behind a product', async () => {
  const search = await openSearch()
  await search.search('运动鞋')
  await search.switchTab(2)
  const again = await reloadPage(SearchProductController)
  await when(() => Boolean(again.searchResults?.isLoaded))
  expect([again.text, again.sortType, names(again)]).toEqual(['运动鞋', 2, names(search)])
})

it('shows the newest search alone, whatever comes last', async () => {
  const search = await openSearch()
  await search.search('茶叶')
  const release = server.switches.hold(`${PRODUCTS}?page=1&size=10&nameLike=${encodeURIComponent('坚果')}`)
  const old = search.search('坚果')
  expect(names(search)).toEqual([])
  await search.search('口红')
  release()
  await old
  expect(names(search)).toEqual(['丝绒哑光口红'])

  server.switches.fail(PRODUCTS, { times: 1 })
  await search.search('茶叶')
  expect([names(search), search.searchResults!.state]).toEqual([[], 'failed'])
})

it('recommends the server’s own choice to those who find nothing', async () => {
  const search = await openSearch()
  await search.search('跑鞋')
  expect(search.recommendProducts).toEqual([])
  await search.search('没有这样的东西')
  expect(search.searchResults!.isEmpty).toBe(true)
  expect(search.recommendProducts).toHaveLength(10)

  await search.search(' ')
  expect(search.searchResults).toBeNull()
})

it('stays in the sub-category that it was opened for', async () => {
  const search = await openSearch('201')
  await when(() => search.searchResults!.isLoaded)
  expect(names(search)).toHaveLength(4)
  await search.search('徒步')
  expect(names(search)).toEqual(['防泼水徒步鞋'])
  await search.search('口红')
  expect(names(search)).toEqual([])
  await search.search('')
  expect(names(search)).toHaveLength(4)
})

it('remembers the last ten words, each once, the newest first', async () => {
  const words = Array.from({ length: 11 }, (_, i) => `词${i}`)
  const search = await openSearch()
  for (const word of [...words, '词5']) await search.search(word)
  const expected = ['词5', '词10', '词9', '词8', '词7', '词6', '词4', '词3', '词2', '词1']
  expect(search.searchHistory.words).toEqual(expected)
  expect((await openSearch()).searchHistory.words).toEqual(expected)
  search.searchHistory.clear()
  expect((await openSearch()).searchHistory.words).toEqual([])
  expect(preferences.get('search_history')).toEqual([])
  preferences.set('search_history', { broken: true })
  expect((await openSearch()).searchHistory.words).toEqual([])
})

it('shuffles its suggestions and loses none', async () => {
  const search = await openSearch()
  const before = search.hotKeywords
  search.refreshRecommendations()
  expect(before).toHaveLength(9)
  expect(search.hotKeywords.toSorted()).toEqual(before.toSorted())
})
