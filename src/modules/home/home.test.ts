import { server } from '@tests/server'
import { when } from '@tests/when'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { HomeProduct } from '@/api/records/home/HomeProduct'
import { registerCore } from '@/core/registerCore'
import { connectivity } from '@/platform/connectivity/connectivity'
import { tabNotes } from '@/platform/preferences/tabNotes'
import { processScope, Scope } from '@/platform/registry'
import { HomeController } from './HomeController'
import type { CategoryTab } from './tab/CategoryTab'
import { productCardOf } from './tab/productCardOf'

registerCore()

const CATEGORIES = '/api/app/mall/product/homepage/top/category'
const PAGE = '/api/app/mall/home/page/info'
const PRODUCTS = '/api/app/mall/product/page'

let asked: string[] = []
const meet = server.switches.meet.bind(server.switches)
server.switches.meet = (request, reply) => {
  asked.push(request.url)
  return meet(request, reply)
}
beforeEach(() => {
  tabNotes.clear()
  asked = []
})

let page: Scope
afterEach(() => page?.close())

function openHome(): HomeController {
  page = new Scope('home', processScope)
  return page.put(HomeController, new HomeController())
}

const isLoaded = (tab: CategoryTab) => when(() => tab.productList.isLoaded)
const names = (tab: CategoryTab) => tab.productList.items.map(({ name }) => name)

it('loads the tabs, and each tab’s goods once, when it is first shown', async () => {
  const home = openHome()
  await when(() => home.categoryList.length > 0)
  expect(home.categoryList.slice(0, 3).map(({ name }) => name)).toEqual(['精选', '服饰', '鞋靴'])
  const [featured, clothes] = home.categoryList.map(({ id }) => home.tabOf(id))
  await isLoaded(featured!)
  expect(clothes!.info.value).toBeNull()

  home.select(1)
  await isLoaded(clothes!)
  home.select(0)
  home.select(1)
  const paths = asked.map((url) => url.split('?')[0])
  expect(paths.toSorted()).toEqual([PAGE, PAGE, CATEGORIES, PRODUCTS, PRODUCTS].toSorted())
})

it('opens on the first tab, whichever the server puts there', async () => {
  server.switches.change(CATEGORIES, (data) => {
    const [featured, ...others] = data as unknown[]
    return [...others, featured]
  })
  const home = openHome()
  await when(() => home.categoryList.length > 0)
  expect(home.index).toBe(0)
})

it('shows the chosen category again after a reload, and loads no other one for it', async () => {
  const before = openHome()
  await when(() => before.categoryList.length > 0)
  before.select(2)
  await isLoaded(before.tabOf(before.categoryList[2]!.id))
  page.close()
  asked = []
  const home = openHome()
  await when(() => home.categoryList.length > 0)
  expect(home.index).toBe(2)
  await isLoaded(home.tabOf(home.categoryList[2]!.id))
  expect(asked.filter((url) => url.startsWith(PAGE))).toHaveLength(1)
})

it('starts without a network and fills itself when the network comes', async () => {
  connectivity.type = 'none'
  const home = openHome()
  await when(() => home.categories.failure !== null)
  connectivity.type = 'wifi'
  await when(() => home.categoryList.length > 0)
  await isLoaded(home.tabOf('999'))
  expect(asked.filter((url) => url.startsWith(CATEGORIES))).toHaveLength(1)
})

it('tells what failed, and asks for it again', async () => {
  server.switches.fail(CATEGORIES, { times: 1 })
  server.switches.fail(PAGE, { times: 1 })
  const home = openHome()
  await when(() => home.categories.failure !== null && home.tabOf('999').info.failure !== null)
  await home.load()
  expect(home.categoryList).not.toEqual([])
  await isLoaded(home.tabOf('999'))
})

it('never mixes the goods of product groups, and shows an empty one as empty', async () => {
  const featured = openHome().tabOf('999')
  await isLoaded(featured)
  const release = server.switches.hold(PRODUCTS)
  void featured.productList.loadMore()
  featured.changeProductGroup(1)
  featured.changeProductGroup(2)
  expect(names(featured)).toEqual([])
  release()
  await isLoaded(featured)
  expect(names(featured)).toHaveLength(10)
  expect(featured.productList.items.filter(({ maxPrice }) => maxPrice! < 300)).toEqual([])

  const info = featured.info.value!
  featured.info.value = { ...info, productGroups: [{ id: 'gone', name: '', subtitle: '' }] }
  featured.changeProductGroup(0)
  await isLoaded(featured)
  expect(featured.productList.isEmpty).toBe(true)
})

it('begins with the first groups again when it is pulled down', async () => {
  const featured = openHome().tabOf('999')
  await isLoaded(featured)
  const before = names(featured)
  featured.recommendIndex = 1
  featured.changeProductGroup(3)
  expect(await featured.load()).toBe(true)
  expect([featured.recommendIndex, featured.productGroupIndex]).toEqual([0, 0])
  expect(names(featured)).toEqual(before)
})

it('shows recommended products as the other lists do', () => {
  const coupon = { name: '满减', descForClient: '满99减10' }
  const product = HomeProduct.parse({
    productId: 7,
    widePic: '/wide.svg',
    fixedPriceActivityEntityList: [{ descForClient: '99元任选3件' }],
    couponActivityEntityList: [coupon, coupon],
  })
  expect(productCardOf(product)).toMatchObject({
    id: '7',
    albumPics: ['/wide.svg'],
    fixedPriceActivityName: '99元任选3件',
    couponActivityName: '满减:满99减10',
  })
})
