import { server } from '@tests/server'
import { when } from 'mobx'
import { afterEach, expect, it } from 'vitest'
import { registerCore } from '@/core/registerCore'
import { processScope, Scope } from '@/platform/registry'
import { ProductRankingListController } from './ProductRankingListController'

const RANKING = '/api/app/mall/category/salesRanking'

registerCore()

let page: Scope
afterEach(() => page?.close())

async function openPage(categoryId: string) {
  page = new Scope('ranking', processScope)
  const ranking = page.put(ProductRankingListController, new ProductRankingListController(categoryId))
  await when(() => ranking.categories.length > 0 && (ranking.salesRanking !== null || ranking.hasFailed))
  return ranking
}

const first = ({ salesRanking }: ProductRankingListController) => salesRanking?.products?.[0]?.name

it('opens on the tab of its category, the best first', async () => {
  const ranking = await openPage('300')
  expect(ranking.categories[ranking.tabIndex]!.name).toBe('箱包')
  const sales = ranking.salesRanking!.products!.map(({ todaySales }) => todaySales!)
  expect(sales).toEqual(sales.toSorted((a, b) => b - a))
})

it('marks no tab for a category that has none', async () => {
  const ranking = await openPage('7')
  expect([ranking.tabIndex, ranking.salesRanking!.products]).toEqual([-1, []])
})

it('shows no ranking under another’s tab: neither a late one nor that before a failure', async () => {
  const ranking = await openPage('100')
  const release = server.switches.hold(`${RANKING}?categoryId=200`)
  const late = ranking.changeTab(1)
  await ranking.changeTab(2)
  const bag = first(ranking)
  release()
  await late
  expect([ranking.tabIndex, first(ranking)]).toEqual([2, bag])

  server.switches.fail(RANKING, { times: 1 })
  await ranking.changeTab(3)
  expect([ranking.tabIndex, ranking.salesRanking, ranking.hasFailed]).toEqual([3, null, true])
  await ranking.requestData()
  await when(() => ranking.salesRanking !== null)
  expect(ranking.hasFailed).toBe(false)
})
