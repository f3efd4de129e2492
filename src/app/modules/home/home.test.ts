import { when } from 'mobx'
import { beforeEach, expect, it, vi } from 'vitest'
import { registerCore } from '@/app/core/registerCore'
import { connectivity } from '@/platform/connectivity/connectivity'
import { processScope, Scope } from '@/platform/registry'
import { server } from '../../../../tests/support/server'
import { HomeMainController } from './HomeMainController'
import { FEATURED, type HomeService } from './tab/HomeService'

registerCore()

const CATEGORIES = '/api/app/mall/product/homepage/top/category'
const PAGE = '/api/app/mall/home/page/info'
const PRODUCTS = '/api/app/mall/product/page'

let asked: string[] = []
beforeEach(() => {
  asked = []
  const { meet } = server.switches
  vi.spyOn(server.switches, 'meet').mockImplementation(function (this: typeof server.switches, ...args) {
    asked.push(args[0].url)
    return meet.apply(this, args)
  })
})

function openHome(): HomeMainController {
  return new Scope('home', processScope).put(HomeMainController, new HomeMainController())
}

const isLoaded = (service: HomeService) => when(() => service.productList.isLoaded, { timeout: 3000 })
const names = (service: HomeService) => service.productList.items.map(({ name }) => name)

it('loads the tabs, and each tab’s goods once, when it is first shown', async () => {
  const home = openHome()
  await when(() => home.categoryList.length > 0)
  expect(home.categoryList.slice(0, 3).map(({ name }) => name)).toEqual(['精选', '服饰', '鞋靴'])
  const [featured, clothes] = home.categoryList.map(({ id }) => home.serviceOf(id))
  await isLoaded(featured!)
  expect(clothes!.homePageInfo).toBeNull()

  home.select(1)
  await isLoaded(clothes!)
  home.select(0)
  home.select(1)
  const paths = asked.map((url) => url.split('?')[0])
  expect(paths.toSorted()).toEqual([PAGE, PAGE, CATEGORIES, PRODUCTS, PRODUCTS].toSorted())
})
