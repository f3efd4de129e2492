import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { beforeEach, expect, it } from 'vitest'
import { nav } from '@/platform/navigation'
import { DramaRankingListController } from './DramaRankingListController'

const RANK = '/api/app/drama/info/rank'
const [RECOMMENDED, HOT, NEW] = [0, 1, 2]

beforeEach(() => nav.backTo('/'))

async function openRanking() {
  const ranking = await openPage(DramaRankingListController, '/drama/ranking_list')
  await when(() => best(ranking) !== undefined)
  return ranking
}

const best = (ranking: DramaRankingListController) =>
  ranking.boardOf(ranking.selectedRankIndex).value?.[0]?.title

it('shows the board and category chosen last, whatever comes late', async () => {
  const ranking = await openRanking()
  const release = server.switches.hold(`${RANK}?page=1&size=20&rankType=1&categoryId=201`)
  ranking.selectRank(HOT)
  ranking.selectCategory(1)
  await when(() => best(ranking) !== undefined)
  release()
  expect(best(ranking)).toBe('宫墙外的月亮')

  ranking.selectRank(NEW)
  expect(ranking.selectedCategoryIndex).toBe(0)
  // The board that is sliding out of sight keeps its content.
  expect(ranking.boardOf(HOT).value?.[0]?.title).toBe('宫墙外的月亮')
  ranking.selectRank(HOT)
  expect(ranking.selectedCategoryIndex).toBe(0)
  await when(() => best(ranking) === '末班列车')
})

it('ranks all dramas while there are no categories, and tries again what failed', async () => {
  const undo = server.switches.fail('/api/app/drama/info/categoryV1')
  const ranking = await openRanking()
  ranking.selectRank(HOT)
  await when(() => best(ranking) === '宫墙外的月亮')
  undo()
  await ranking.categories.reload()
  await when(() => best(ranking) === '末班列车')
  expect(ranking.boardOf(RECOMMENDED).value).toBeNull()
})
