import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { expect, it } from 'vitest'
import { ProductRankingListController } from './ProductRankingListController'

const RANKING = '/api/app/mall/category/salesRanking'

async function openRanking(categoryId: string) {
  const ranking = await openPage(ProductRankingListController, '/product/rankingList.dart', { categoryId })
  await when(() => ranking.categories.length > 0 && ranking.salesRanking.value !== null)
  return ranking
}

const first = ({ salesRanking }: ProductRankingListController) => salesRanking.value?.products?.[0]?.name

it('opens on the tab of its category, the best first', async () => {
  const ranking = await openRanking('300')
  expect(ranking.categories[ranking.tabIndex]!.name).toBe('箱包')
  const best = server.world.mall.catalogue.ranking('300').map(({ id, goods }) => [id, goods.soldToday])
  const products = ranking.salesRanking.value!.products!
  expect(products.map(({ productId, todaySales }) => [productId, todaySales])).toEqual(best.slice(0, 20))
})

it('marks no tab for a category that has none', async () => {
  const ranking = await openRanking('7')
  expect([ranking.tabIndex, ranking.salesRanking.value!.products]).toEqual([-1, []])
})

it('shows no ranking under another’s tab: neither a late one nor that before a failure', async () => {
  const ranking = await openRanking('100')
  const release = server.switches.hold(`${RANKING}?categoryId=200`)
  const late = ranking.changeTab(1)
  await ranking.changeTab(2)
  const bag = first(ranking)
  release()
  await late
  expect([ranking.tabIndex, first(ranking)]).toEqual([2, bag])

  server.switches.fail(RANKING, { times: 1 })
  await ranking.changeTab(3)
  expect([ranking.tabIndex, first(ranking)]).toEqual([3, undefined])
  ranking.load()
  await when(() => first(ranking) !== undefined)
})
