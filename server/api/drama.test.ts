import '@tests/application'
import { signIn } from '@tests/signIn'
import { expect, it } from 'vitest'
import { Apis } from '@/api/Apis'

const titles = ({ list }: { list: { title: string }[] }) => list.map(({ title }) => title)

it('finds dramas by category, title, conditions and rank, also for whoever isn’t signed in', async () => {
  const categoryId = (await Apis.dramaInfoCategoryV1())[0]!.id
  const page = { page: 1, size: 10 }
  expect((await Apis.dramaInfoPageDramaV4({ ...page, categoryId })).hasMore).not.toBe(false)
  expect(titles(await Apis.dramaInfoPageDramaV4({ ...page, title: '的' }))).toHaveLength(10)
  expect(titles(await Apis.dramaInfoPageDramaV4({ ...page, targetList: '逆袭,更新中' }))).toEqual([
    '草原上的约定',
    '天台上的早餐店',
  ])
  expect(titles(await Apis.dramaInfoNewDramaListV1({ ...page, channel: '今日,悬疑' }))).toEqual(['雨停之前'])
  const rank = async (rankType: number) =>
    titles({ list: await Apis.dramaInfoRank({ page: 1, size: 3, rankType, categoryId: '203' }) })
  expect(await rank(0)).toEqual(['末班列车', '灯会那一夜', '港口旧事'])
  expect(await rank(2)).toEqual(['灯会那一夜', '十二号车厢的秘密', '营地来客'])
  expect((await Apis.dramaInfoPage({ ...page, userId: null })).list).toHaveLength(10)
})

it('keeps likes by episode, and each drama once in the history', async () => {
  await signIn('1002')
  const liked = async () => (await Apis.dramaInfoListV2({ dramaId: 'd7' })).map((episode) => episode.liked)
  expect(await Apis.dramaInfoLike({ id: 'd7-2' })).toBe(true)
  expect(await liked()).toEqual([false, true, false])
  expect(await Apis.dramaInfoLike({ id: 'd7-2' })).toBe(false)
  await expect(Apis.dramaInfoLike({ id: 'd7-4' })).rejects.toThrow('剧集不存在')

  for (const [dramaId, dramaItemId] of [
    ['d7', 'd7-1'],
    ['d6', 'd6-8'],
    ['d7', 'd7-3'],
  ] as const)
    await Apis.dramaInfoDramaView({ dramaId, dramaItemId })
  const { list } = await Apis.dramaInfoDramaViewListV1({ page: 1, size: 10 })
  expect(list.map(({ id }) => id)).toEqual(['d7-3', 'd6-8'])
  // The drama's own, whichever episode it is.
  expect(list.map(({ coverUrl }) => coverUrl.split('/').at(-1))).toEqual(['d7-cover.jpg', 'd6-cover.jpg'])
})
