import { loadAll } from '@tests/loadAll'
import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav } from '@/platform/navigation'
import { orderActions } from '../actions/orderActions'
import { OrderDetailController } from '../detail/OrderDetailController'
import { OrderListController } from './OrderListController'

const PAGE = '/api/app/order/info/page'

beforeEach(() => signIn())

const orders = () => server.world.mall.orders
const ordersIn = (...statuses: string[]) =>
  orders()
    .of('1001')
    .filter(({ status }) => statuses.includes(status))

async function openList(type = 0) {
  const controller = await openPage(OrderListController, '/order/list', { type })
  await loaded(controller, type)
  return controller
}
const loaded = ({ tabs }: OrderListController, tab: number) =>
  vi.waitUntil(() => tabs[tab]!.list.isLoaded && tabs[tab]!.list.state === 'idle')
const shown = ({ tabs }: OrderListController, tab = 0) => tabs[tab]!.list.items.map(({ id }) => id)
const idsOf = (list: { id: string }[]) => list.map(({ id }) => id)

it('loads a tab when it is first shown, and again only for another search', async () => {
  const list = await openList(3)
  expect(shown(list, 3)).toEqual(idsOf(ordersIn('SHIPPED', 'WAIT_FOR_PICKUP', 'EXCHANGE_IN_PROGRESS')))
  expect(shown(list, 0)).toEqual([])
  vi.spyOn(globalThis, 'fetch')
  list.select(1)
  list.select(3)
  await loaded(list, 1)
  expect(fetch).toHaveBeenCalledTimes(1)

  for (const text of ['跑鞋', '坚', '坚果', '矿泉水']) list.search(text)
  expect(shown(list, 3)).toEqual([])
  const found = idsOf(ordersIn('WAIT_FOR_PICKUP'))
  await vi.waitFor(() => expect(shown(list, 3)).toEqual(found))
  expect(fetch).toHaveBeenCalledTimes(3)
  list.select(1)
  await vi.waitUntil(() => list.tabs[1]!.list.isEmpty)
})

it('shows every order once, also after a page that failed, beside one that can’t be read', async () => {
  const all = orders().of('1001')
  all[3]!.status = 'OF_NEXT_YEAR' as never
  const list = await openList()
  const undo = server.switches.fail(PAGE)
  const { list: paging } = list.tabs[0]!
  expect(await paging.loadMore()).toBe(false)
  undo()
  // A new order moves the last order of the first page to the second one.
  orders().create('1001', orders().draft('1001', [all[0]!], all[0]!.address))
  await loadAll(paging)
  expect(shown(list)).toEqual(idsOf(all.filter((order) => order !== all[3])))
})

it('does what the buyer wants once, says so, and shows it in the tabs that are loaded', async () => {
  const list = await openList(1)
  list.select(0)
  await loaded(list, 0)
  await list.tabs[0]!.list.loadMore()
  const [order] = list.tabs[1]!.list.items
  const cancelling = [orderActions.cancel(order!), orderActions.cancel(order!)]
  expect(nav.stack.length).toBe(3)
  nav.back(true)
  expect(await Promise.all(cancelling)).toEqual([true, false])
  expect(feedback.shown?.text).toBe('取消成功!')
  await vi.waitUntil(() => list.tabs[1]!.list.isEmpty)
  await vi.waitUntil(() => list.tabs[0]!.list.items[0]!.status === 'BUYER_CANCEL_CLOSE')
  expect(shown(list).length).toBe(20)
})

it.each([
  ['remind', 'WAIT_FOR_SEND', '催促成功!', undefined],
  ['receive', 'SHIPPED', '确认收货成功!', 'WAIT_FOR_COMMENT'],
  ['refund', 'WAIT_FOR_SEND', '退款成功', 'REFUNDED'],
] as const)('%s, and shows what the order is where that is refused', async (button, status, text, after) => {
  const list = await openList()
  await list.tabs[0]!.list.loadMore()
  const order = list.tabs[0]!.list.items.find((one) => one.status === status)!
  const act = async () => {
    const acting = orderActions[button](order)
    if (button !== 'remind') nav.back(true)
    await acting
  }
  await act()
  expect(feedback.shown?.text).toBe(text)
  expect(orders().get('1001', order.id).status).toBe(after ?? status)

  // The order changes on another phone, so this one still shows the old status.
  orders().get('1001', order.id).status = 'COMPLETE'
  await act()
  expect(feedback.shown?.text).not.toBe(text)
  await vi.waitUntil(() => list.tabs[0]!.list.items.find(({ id }) => id === order.id)!.status === 'COMPLETE')
})

it.each([
  ['cancel', 'WAIT_FOR_PAY'],
  ['refund', 'WAIT_FOR_SEND'],
  ['receive', 'SHIPPED'],
  ['remove', 'BUYER_CANCEL_CLOSE'],
] as const)('does not %s an order before the buyer has said yes', async (button, status) => {
  const list = await openList()
  await list.tabs[0]!.list.loadMore()
  const order = list.tabs[0]!.list.items.find((one) => one.status === status)!
  const acting = orderActions[button](order)
  nav.back(false)
  await acting
  expect(orders().get('1001', order.id).status).toBe(status)
})

it('opens the form where the server doesn’t refund at once, as after a part has been sent', async () => {
  const list = await openList(2)
  const order = list.tabs[2]!.list.items.find(({ status }) => status === 'PARTIAL_DELIVERY')!
  const refund = async () => {
    const refunding = orderActions.refund(order)
    nav.back(true)
    await refunding
  }
  await refund()
  expect([nav.top!.name, feedback.shown?.text]).toEqual(['/order/refund_apply', '商品已发出，请申请售后'])

  nav.back()
  const { top } = nav
  const answer = server.switches.hold('/api/app/afs/info/quick')
  const refunding = refund()
  void nav.to('/user/setting')
  answer()
  await refunding
  expect(nav.top!.name).toBe('/user/setting')

  nav.back()
  const { mall } = server.world
  const application = { type: 'REFUND' as const, reason: 'NOT_WANTED', description: '', images: [] }
  const { lines } = orders().get('1001', order.id)
  mall.afterSales.apply(
    orders().get('1001', order.id),
    lines.map(({ id }) => id),
    application,
  )
  await refund()
  expect([nav.top, feedback.shown?.text]).toEqual([top, '订单正在售后处理中'])
})

it('shows what has come of an order whose answer got lost', async () => {
  const list = await openList(1)
  const [order] = list.tabs[1]!.list.items
  server.switches.cut('/api/app/order/info/cancel')
  const cancelling = orderActions.cancel(order!)
  orders().cancel(orders().get('1001', order!.id))
  nav.back(true)
  expect(await cancelling).toBe(false)
  await vi.waitUntil(() => list.tabs[1]!.list.isEmpty)
})

it('shows what has happened while the application was away', async () => {
  const list = await openList(1)
  lifecycle.isInFront = false
  const { id } = ordersIn('WAIT_FOR_PAY')[0]!
  orders().cancel(orders().get('1001', id))
  lifecycle.isInFront = true
  await vi.waitUntil(() => list.tabs[1]!.list.isEmpty)
})

it('shows an order as its own page has found it', async () => {
  const list = await openList(1)
  list.select(0)
  await loaded(list, 0)
  const { id } = ordersIn('WAIT_FOR_PAY')[0]!
  orders().cancel(orders().get('1001', id))
  await openPage(OrderDetailController, '/order/detail', { id })
  await vi.waitUntil(() => list.tabs[1]!.list.isEmpty)
  await vi.waitUntil(
    () => list.tabs[0]!.list.items.find((order) => order.id === id)!.status === 'BUYER_CANCEL_CLOSE',
  )
})

it('has the seller look at a refund once the time for sending is over', async () => {
  const list = await openList(2)
  const late = list.tabs[2]!.list.items.find(({ itemList }) => itemList[0]!.name === '小羊毛圆领开衫')!
  void orderActions.refund(late)
  const { id, name } = late.itemList[0]!
  expect(nav.top).toMatchObject({
    name: '/order/refund_apply',
    args: { model: { id: '', orderId: late.id, type: 'REFUND', itemList: [{ id, name }] } },
  })
})
