import 'fake-indexeddb/auto'
import { openPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { OrderDetailController } from '../detail/OrderDetailController'
import { RefundDetailController } from '../refund_detail/RefundDetailController'
import { RefundListController } from '../refund_list/RefundListController'
import { RefundApplyController } from './RefundApplyController'

beforeEach(() => signIn())

const orderWith = (name: string) =>
  server.world.mall.orders
    .of('1001')
    .find(({ lines }) => lines.some(({ product }) => product.goods.seed.name === name))!
const photo = (name: string) => new File([name], name, { type: 'image/jpeg' })

/** Opens the form for returning a whole order. */
async function apply(name: string) {
  const order = orderWith(name)
  const detail = await openPage(OrderDetailController, '/order/detail', { id: order.id })
  await vi.waitUntil(() => detail.order)
  void detail.applyForRefund('')
  const form = await topPage(RefundApplyController)
  return { order, detail, form }
}

it('gives back the price where the server doesn’t tell what was paid', async () => {
  server.switches.change('/api/app/order/info/details', (data) => {
    const { itemList, ...order } = data as { itemList: object[] }
    return { ...order, itemList: itemList.map((line) => ({ ...line, realAmount: null })) }
  })
  const { form } = await apply('生姜控油洗发水')
  expect(form.refundAmount).toBeGreaterThan(0)
})

it('asks for what is missing, and loses nothing when a picture or the application is refused', async () => {
  const { order, detail, form } = await apply('生姜控油洗发水')
  expect([form.type, form.refundAmount]).toEqual([null, 134])
  form.type = 'REFUND'
  await form.submit()
  expect(feedback.shown?.text).toBe('请选择退款原因')

  const choosing = form.chooseReason()
  await vi.waitUntil(() => nav.top!.kind === 'sheet')
  nav.back({ value: 'DAMAGED', desc: '商品破损' })
  await choosing
  form.description = '漏了一半'
  const [first, second] = [photo('a.HEIC'), photo('b.jpg?x=1')]
  form.media.choose([first, second])

  vi.spyOn(console, 'warn').mockReturnValue()
  const endless = server.switches.fail('/storage')
  await form.submit()
  endless()
  expect([feedback.shown?.text, form.media.failed]).toEqual(['图片上传失败，请重试', first])
  expect(server.world.mall.afterSales.ofLine(order, order.lines[0]!)).toBeUndefined()

  const undo = server.switches.fail('/api/app/afs/info/apply')
  await expect(form.submit()).rejects.toThrow()
  undo()
  expect([form.media.files.length, nav.top!.name]).toEqual([2, '/order/refund_apply'])

  await Promise.all([form.submit(), form.submit()])
  const [made, ...others] = server.world.mall.afterSales.of('1001').filter((one) => one.order === order)
  expect(others).toEqual([])
  expect(made).toMatchObject({ type: 'REFUND', reason: 'DAMAGED', description: '漏了一半' })
  expect(made!.images.map((address) => /\/1001\/[\da-f]{32}\.(\w+)$/.exec(address)?.[1])).toEqual([
    'HEIC',
    'jpg',
  ])
  expect(nav.top).toMatchObject({ name: '/order/refund_detail', args: { afsId: made!.id } })
  await vi.waitUntil(() => detail.order!.status === 'AFS')
})

it('names the money that comes back, and its postage where nothing has left yet', async () => {
  const { order, form } = await apply('珐琅铸铁汤锅')
  expect([form.refundAmount, form.postage]).toEqual([order.payFen / 100, 0])
  nav.back()
  nav.back()
  order.postageFen = 8_00
  order.payFen += 8_00
  const again = await apply('珐琅铸铁汤锅')
  expect([again.form.refundAmount, again.form.postage]).toEqual([order.payFen / 100, 8])
  Object.assign(again.form, { type: 'REFUND', reason: { value: 'NOT_WANTED', desc: '不想要了' } })
  await again.form.submit()
  const page = await topPage(RefundDetailController)
  await vi.waitUntil(() => page.record.value)
  expect([page.refundAmount, page.record.value!.applyOperateAmount]).toEqual([
    again.form.refundAmount,
    again.form.refundAmount,
  ])
})

it.each([
  ['its answer got lost', true],
  ['another phone was faster', false],
])('shows the case that there is already where %s', async (_, isLost) => {
  const { order, detail, form } = await apply('意式拼配咖啡豆')
  Object.assign(form, { type: 'REFUND', reason: { value: 'NOT_WANTED', desc: '不想要了' } })
  const application = { type: 'REFUND' as const, reason: 'NOT_WANTED', description: '', images: [] }
  const { id } = server.world.mall.afterSales.apply(order, [order.lines[0]!.id], application)
  if (isLost) server.switches.cut('/api/app/afs/info/apply')
  await form.submit()
  expect(nav.top).toMatchObject({ name: '/order/refund_detail', args: { afsId: id } })
  await vi.waitUntil(() => detail.order!.status === 'AFS')
})

it('closes where nothing is left to apply for', async () => {
  const { order, form } = await apply('珐琅铸铁汤锅')
  Object.assign(form, { type: 'REFUND', reason: { value: 'NOT_WANTED', desc: '不想要了' } })
  server.world.mall.orders.refund(order)
  await expect(form.submit()).rejects.toThrow()
  expect([feedback.shown?.text, nav.top!.name]).toEqual(['订单已退款', '/order/detail'])
})

it('leads a return through its steps, and shows each of them wherever the case is open', async () => {
  const list = await openPage(RefundListController, '/order/refund_list')
  const { order, detail, form } = await apply('意式拼配咖啡豆')
  Object.assign(form, { type: 'RETURN_REFUND', reason: { value: 'NOT_WANTED', desc: '不想要了' } })
  await form.submit()
  const page = await topPage(RefundDetailController)
  const stands = (status: string) =>
    vi.waitFor(() => {
      expect([page.record.value?.status, list.list.items[0]!.status]).toEqual([status, status])
      expect(detail.order!.itemList[0]!.afs?.status).toBe(status)
    })
  await stands('WAIT_FOR_BUSINESS_APPROVED')
  server.world.clock.move(61_000)
  await page.load()
  await stands('WAIT_FOR_RETURN')

  await page.sendBack()
  expect(feedback.shown?.text).toBe('请选择物流方式!')
  page.company = { value: 'shunfeng', desc: '顺丰速运' }
  await page.sendBack()
  expect(feedback.shown?.text).toBe('请填写物流单号!')
  page.waybill = 'SF1'
  await page.sendBack()
  await stands('WAIT_FOR_BUSINESS_RECEIPT')
  expect(page.record.value).toMatchObject({ logisticsCompanyName: '顺丰速运', logisticsCode: 'SF1' })

  server.world.clock.move(121_000)
  await page.load()
  await stands('SUCCESS')
  expect([detail.order!.status, page.refundAmount]).toEqual(['REFUNDED', order.payFen / 100])
})

it('withdraws a case, and shows where it stands when that comes too late', async () => {
  const { afterSales } = server.world.mall
  const [shoes, camera] = afterSales.of('1001')
  const cancel = async ({ id }: { id: string }) => {
    const page = await openPage(RefundDetailController, '/order/refund_detail', { afsId: id })
    const cancelling = page.cancel()
    nav.back(true)
    await cancelling.finally(() => vi.waitUntil(() => page.record.value))
    return page
  }
  await cancel(camera!)
  expect([feedback.shown?.text, nav.top!.name]).toEqual(['撤销成功!', '/'])
  afterSales.cancel(shoes!)
  await expect(cancel(shoes!)).rejects.toThrow('申请已经结束')
  expect((await topPage(RefundDetailController)).record.value!.status).toBe('CLOSE')
})
