/*
 * Runs the classification controller against a test server whose switches can hold back or fail
 * single requests. The cases follow the chain from categories to sub-categories to goods, in which
 * each step starts the next through a reaction. That is why a test waits with isLoaded after a
 * change before it reads the goods.
 */
import { openPage, reloadPage } from '@tests/openPage'
import { server } from '@tests/server'
import { when } from '@tests/when'
import { expect, it } from 'vitest'
import { ProductClassificationController } from './ProductClassificationController'

const API = '/api/app/mall/product'

const openShop = () => openPage(ProductClassificationController, '/product/classification.dart')

type Shop = ProductClassificationController
/**
 * While sub-categories load, products is null, which counts as not loaded.
 */
const isLoaded = (shop: Shop) => when(() => Boolean(shop.products?.isLoaded))
const names = (shop: Shop) => shop.products?.items.map(({ name }) => name)
const chosen = ({ topCategories, topTabIndex, subCategories, subTabIndex }: Shop) => [
  topCategories[topTabIndex]?.name,
  subCategories[subTabIndex]?.name,
]

it('shows the first goods of what is chosen, and begins with the first of all', async () => {
  const shop = await openShop()
  await isLoaded(shop)
  expect(chosen(shop)).toEqual(['服饰', 'T恤衬衫'])
  expect(names(shop)).toContain('海魂条纹长袖T恤')

  await shop.changeTab(7)
  await isLoaded(shop)
  shop.changeSubTab(2)
  await isLoaded(shop)
  expect(chosen(shop)).toEqual(['数码', '智能穿戴'])
  expect(names(shop)).toEqual(['全天候运动手表', '心率血氧手环', '儿童定位电话手表'])

  // Choosing the same category again also sets subTabIndex back to 0, so the first sub-category
  // replaces the third.
  await shop.changeTab(7)
  await isLoaded(shop)
  expect(chosen(shop)).toEqual(['数码', '手机平板'])
})

it('stays with what is chosen after a reload', async () => {
  const shop = await openShop()
  await isLoaded(shop)
  await shop.changeTab(7)
  shop.changeSubTab(2)
  // The indexes survive because onInit hands them to page.keep, and the reactions reset an index
  // only if nothing stands at it.
  const again = await reloadPage(ProductClassificationController)
  await isLoaded(again)
  expect(chosen(again)).toEqual(['数码', '智能穿戴'])
})

it('never shows the goods of one category under another, however fast somebody taps', async () => {
  const shop = await openShop()
  await isLoaded(shop)
  // Both answers are held until a later category is shown, so that they arrive in the wrong order.
  const releaseGoods = server.switches.hold(`${API}/page?page=1&size=10&category1LevelId=100`)
  const releaseCategories = server.switches.hold(`${API}/homepage/sub/category?id=200`)
  shop.changeSubTab(1)
  shop.changeSubTab(2)
  // The controller drops this list at the next changeTab, so the test keeps it to see the late
  // answer land in it.
  const skirts = shop.products!
  const shoes = shop.changeTab(1)
  // changeTab clears goods and sub-categories before it waits for anything, so this holds while
  // the request is still open.
  expect([names(shop), shop.subCategories]).toEqual([undefined, []])

  await shop.changeTab(2)
  await isLoaded(shop)
  const bags = names(shop)
  releaseGoods()
  releaseCategories()
  await shoes
  // Without this wait the checks below could pass before the late goods have arrived.
  await when(() => skirts.isLoaded)
  expect(chosen(shop)).toEqual(['箱包', '双肩包'])
  expect(names(shop)).toEqual(bags)
})

it('skips nothing when a page didn’t arrive, and ends with the last', async () => {
  // The 25 goods checked at the end take three pages of 10, 10 and 5.
  server.world.mall.catalogue.grow(21, 'T恤衬衫')
  const shop = await openShop()
  await isLoaded(shop)
  const products = shop.products!
  server.switches.fail(`${API}/page`, { times: 1 })
  await products.loadMore()
  expect([products.state, products.items.length]).toEqual(['failed', 10])
  while (await products.loadMore());
  // Distinct ids are counted: had the failed second page been skipped, only 15 would be here.
  expect([new Set(products.items.map(({ id }) => id)).size, products.hasMore]).toEqual([25, false])
})

it.each([
  ['the categories', `${API}/homepage/top`],
  ['the sub-categories', `${API}/homepage/sub`],
  ['the goods', `${API}/page`],
])('asks again for %s', async (_, path) => {
  server.switches.fail(path, { times: 1 })
  const shop = await openShop()
  // Evaluated anew at each call, this gives whichever step is still open: the categories, then the
  // sub-categories, then the goods.
  const waiting = () => shop.products ?? shop.categories
  await when(() => waiting().failure !== null)
  await waiting().reload()
  await isLoaded(shop)
  expect(names(shop)).toHaveLength(4)
})

it('shows a category without sub-categories as empty', async () => {
  const { categories } = server.world.mall.catalogue
  // With no sub-category there is no id to ask for, so the list's loader returns an empty page
  // without a request and still counts as loaded.
  categories[1]!.children = []
  const shop = await openShop()
  await isLoaded(shop)
  await shop.changeTab(1)
  await isLoaded(shop)
  expect(shop.products!.isEmpty).toBe(true)
})
