import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { LocalServer } from '../server/startServer'
import { journey } from './support/journey'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const TOAST_MS = 2300

const orderWith = ({ world }: LocalServer, goods: string) =>
  world.mall.orders.of('1001').find(({ lines }) => lines[0]!.product.goods.seed.name === goods)

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()

/** The order in a list that these goods belong to. */
const card = (page: Page, goods: string) => page.locator('article', { hasText: goods })

journey('an unpaid order gets another address and is paid', async ({ server, openApp, moveClock }) => {
  const page = await openApp('小明')
  await tap(page, '我的')
  await tap(page, '待付款')
  await tap(page, '继续付款')
  await page.getByText(/剩余23:4\d:\d\d 自动关闭订单/).waitFor()
  await moveClock(HOUR)
  await page.getByText(/剩余22:4\d:\d\d 自动关闭订单/).waitFor()

  const { address } = server.world.addresses.of('1001')[1]!
  await tap(page, '修改')
  await page.getByText(address).tap()
  await page.getByText(address).waitFor()

  await tap(page, '继续支付')
  await page.getByText('请选择支付方式').waitFor()
  await moveClock(TOAST_MS)
  await tap(page, '微信支付')
  await tap(page, '继续支付')
  await page.frameLocator('iframe').getByRole('button', { name: '立即支付' }).tap()
  await moveClock(600)
  await page.getByText('支付成功').waitFor()
  await page.getByText('卖家正在准备商品，请耐心等待').waitFor()
  expect(orderWith(server, '半入耳真无线耳机')).toMatchObject({
    status: 'WAIT_FOR_SEND',
    address: { address },
  })

  await moveClock(TOAST_MS)
  await tap(page, '返回')
  await page.getByText('暂无订单').waitFor()
})

journey('an unpaid order is cancelled and deleted', async ({ server, openApp, moveClock }) => {
  const page = await openApp('小明', '/order/list')
  await tap(page, '取消订单')
  await tap(page, '确定')
  await page.getByText('取消成功!').waitFor()
  const order = card(page, '半入耳真无线耳机')
  await order.getByText('买家取消关闭').waitFor()
  await moveClock(TOAST_MS)
  await order.getByText('半入耳真无线耳机').tap()
  await tap(page, '删除订单')
  await tap(page, '确定')
  await page.getByText('删除成功!').waitFor()
  await order.waitFor({ state: 'detached' })
  expect(orderWith(server, '半入耳真无线耳机')).toBe(undefined)
})

journey('an order is reminded and received on two phones', async ({ openApp, moveClock }) => {
  const goods = '珐琅铸铁汤锅'
  const page = await openApp('小明', '/order/list?type=2')
  await card(page, goods).getByText('催发货').tap()
  await page.getByText('催促成功!').waitFor()
  await moveClock(2 * MINUTE)

  await page.getByRole('tab', { name: '待收货' }).tap()
  const other = await openApp('小明', '/order/list?type=3')
  await card(other, goods).getByText(goods).tap()
  await tap(other, '确认收货')
  await tap(other, '确定')
  await other.getByText('确认收货成功!').waitFor()
  await other.getByText('写评论分享你的购物心情吧').waitFor()

  // The first phone has heard nothing of it.
  await card(page, goods).getByText('确认收货').tap()
  await tap(page, '确定')
  await page.getByText('订单当前不能确认收货').waitFor()
  await card(page, goods).waitFor({ state: 'detached' })
})

journey('what is late by itself shows without a tap', async ({ server, openApp, moveClock }) => {
  const { id } = orderWith(server, '半入耳真无线耳机')!
  const page = await openApp('小明', `/order/detail?id=${id}`)
  await page.getByText('继续支付').waitFor()
  await moveClock(24 * HOUR)
  await page.getByText('超时未付款，订单已关闭').waitFor()
})
