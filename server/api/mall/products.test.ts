import { longId, server } from '@tests/server'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type * as z from 'zod/mini'
import { HomeContent } from '@/api/records/home/HomeContent'
import { VenueDetails } from '@/api/records/home/VenueDetails'
import { ProductChoice } from '@/api/records/shop/ProductChoice'
import { ProductDetails } from '@/api/records/shop/ProductDetails'
import { SalesRanking } from '@/api/records/shop/SalesRanking'

async function get(path: string) {
  const answer = await fetch(`${server.url}/api/app/mall${path}`)
  return (await answer.json()).data
}

const warn = vi.spyOn(console, 'warn')
beforeEach(() => warn.mockClear())
// Records leave out what they cannot read, and say so.
afterEach(() => expect(warn).not.toHaveBeenCalled())

it.each<[string, z.ZodMiniType<unknown>]>([
  ['/home/page/info?id=999', HomeContent],
  ['/home/page/info?id=400', HomeContent],
  [`/product/details?id=${longId(5001)}`, ProductDetails],
  [`/product/getSku?id=${longId(5404)}`, ProductChoice],
  [`/exhibition/park/details?exhibitionId=${longId(1007)}`, VenueDetails],
  ['/category/salesRanking?categoryId=100', SalesRanking],
])('answers %s as the application reads it', async (path, record) => {
  const data = await get(path)
  expect(() => record.parse(data)).not.toThrow()
})

it('sells enough to choose from, each with a picture of its own', async () => {
  const { list, pagination } = await get('/product/page?page=1&size=100')
  expect(pagination.total).toBeGreaterThanOrEqual(120)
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
