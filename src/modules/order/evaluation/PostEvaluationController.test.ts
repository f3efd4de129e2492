import 'fake-indexeddb/auto'
import { openPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { orderActions } from '../actions/orderActions'
import { OrderListController } from '../list/OrderListController'
import { PostEvaluationController } from './PostEvaluationController'

it.each([
  ['thanks the buyer whose answer got lost', true, '/evaluation/success', undefined],
  ['closes where another phone was faster', false, '/order/list', '订单当前不能评价'],
])('%s', async (_, isLost, page, text) => {
  await signIn()
  const list = await openPage(OrderListController, '/order/list', { type: 4 })
  await vi.waitUntil(() => list.tabs[4]!.list.items.length)
  const [order] = list.tabs[4]!.list.items
  void orderActions.evaluate(order!)
  const form = await topPage(PostEvaluationController)
  const { orders } = server.world.mall
  const review = { goodsRate: 1, shopRate: 1, comment: '', pictures: [] }
  orders.comment(orders.get('1001', order!.id), { ...review, skuId: order!.itemList[0]!.productSkuId })
  if (isLost) server.switches.cut('/api/app/order/info/evaluate')
  await form.publish().catch(() => {})
  expect([nav.top!.name, feedback.shown?.text]).toEqual([page, text])
  await vi.waitUntil(() => !list.tabs[4]!.list.items.some(({ id }) => id === order!.id))
})

it('tells how far its films are, and stops when it is told to', async () => {
  await signIn()
  const list = await openPage(OrderListController, '/order/list', { type: 4 })
  await vi.waitUntil(() => list.tabs[4]!.list.items.length)
  void orderActions.evaluate(list.tabs[4]!.list.items[0]!)
  const form = await topPage(PostEvaluationController)
  form.media.choose(['a', 'b'].map((name) => new File([name], `${name}.mp4`, { type: 'video/mp4' })))
  for (const stop of [() => feedback.shown!.stop!(), () => nav.userBack()]) {
    const release = server.switches.hold('/storage')
    const publishing = form.publish()
    await vi.waitUntil(() => feedback.shown?.progress !== undefined)
    stop()
    await publishing
    release()
    expect([feedback.shown, form.media.failed, nav.top!.name]).toEqual([null, null, '/evaluation'])
  }
  await form.publish()
  expect(nav.top!.name).toBe('/evaluation/success')
})

it('publishes once what the buyer says about the first line, and takes the order out of the list', async () => {
  await signIn()
  const list = await openPage(OrderListController, '/order/list', { type: 4 })
  await vi.waitUntil(() => list.tabs[4]!.list.items.length)
  const order = list.tabs[4]!.list.items.find(({ itemList }) => itemList.length === 2)!
  void orderActions.evaluate(order)
  const form = await topPage(PostEvaluationController)
  Object.assign(form, { goodsRate: 4, logisticsRate: 5, comment: '很香' })
  form.media.choose([new File(['film'], 'film.mp4', { type: 'video/mp4' })])
  await Promise.all([form.publish(), form.publish()])

  expect(nav.top!.name).toBe('/evaluation/success')
  const { review, lines } = server.world.mall.orders.get('1001', order.id)
  expect(review).toMatchObject({ goodsRate: 4, shopRate: 1, comment: '很香', skuId: lines[0]!.sku.id })
  expect(review!.pictures).toHaveLength(1)
  await vi.waitUntil(() => !list.tabs[4]!.list.items.some(({ id }) => id === order.id))
})
