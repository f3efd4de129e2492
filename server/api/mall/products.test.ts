import { longId, server } from '@tests/server'
import { expect, it } from 'vitest'

async function get(path: string) {
  const answer = await fetch(`${server.url}/api/app/mall${path}`)
  return (await answer.json()).data
}

it('sells enough to choose from, each with a picture of its own', async () => {
  const { list } = await get('/product/page?page=1&size=100')
  expect((await get('/product/page?page=2&size=100')).list.length).toBeGreaterThanOrEqual(20)
  const pictures = list.flatMap(({ albumPics }: { albumPics: string[] }) => albumPics)
  expect(new Set(pictures).size).toBe(100)
  const picture = await fetch(server.url + pictures[0])
  expect([picture.headers.get('content-type'), await picture.text()]).toEqual([
    'image/svg+xml',
    expect.stringMatching(/^<svg/),
  ])
})

it('finds products by words, category, group and venue', async () => {
  const names = async (query: string) =>
    (await get(`/product/page?page=1&size=10&${query}`)).list.map(({ name }: { name: string }) => name)
  expect(await names(`nameLike=${encodeURIComponent('极昼 键盘')}`)).toEqual(['客制化机械键盘'])
  expect(await names('category2LevelId=401')).toContain('每日坚果混合装')
  expect(await names(`exhibitionParkId=${longId(1017)}&exhibitionParkType=50`)).toContain('高钙纯牛奶')
  expect(await names('productGroupId=none')).toEqual([])
  expect(await names('category1LevelId=100&productGroupId=')).toHaveLength(10)
})
