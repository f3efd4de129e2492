import { openPage } from '@tests/openPage'
import { longId, server } from '@tests/server'
import { when } from '@tests/when'
import { expect, it } from 'vitest'
import { retries } from '@/design/refresh/retries'
import { VenueController } from './VenueController'

const open = (id: string) => openPage(VenueController, '/activity/detail', { id })

it.each([
  ['谷小满·零食任选', '距结束还有', 'onlineGmtEnd'],
  ['冬日新品预告', '距离开始还有', 'gmtStart'],
  ['夜场限定', '距离开始还有', 'onlineGmtStart'],
  ['春茶尝鲜会', '已结束', null],
  ['拾月·初秋衣橱', '', null],
] as const)('counts down for %s: %s', async (name, text, until) => {
  const venue = server.world.mall.catalogue.venues.find(({ seed }) => seed.name === name)!
  const controller = await open(venue.id)
  await when(() => controller.details !== null)
  expect([controller.details!.name, controller.statusText]).toEqual([name, text])
  expect(controller.deadline).toBe(until ? controller.details![until] : 0)
  if (until) expect(controller.deadline).toBeGreaterThan(Date.now())
})

it('sells the goods of the venue only, page by page, and loads again after a failure', async () => {
  server.switches.fail('/api/app/mall', { times: 2 })
  const { record, productList } = await open(longId(1017))
  await when(() => record.failure !== null && productList.failure !== null)
  retries.tell()
  await when(() => record.value !== null && productList.isLoaded)
  while (await productList.loadMore());
  const venue = server.world.mall.catalogue.venue(longId(1017))!
  const sold = server.world.mall.catalogue.productsOf(venue).map(({ id }) => id)
  expect(productList.items.map(({ id }) => id).toSorted()).toEqual(sold.toSorted())
})
