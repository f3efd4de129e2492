import { openPage, reloadPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import type { OrderState } from '@/api/records/order/OrderState'
import { Cart } from '@/core/cart/Cart'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { find, processScope } from '@/platform/registry'
import { Payments } from '../payment/Payments'
import { lineState } from '../status/lineState'
import { type DetailButton, OrderDetailController } from './OrderDetailController'

beforeEach(async () => {
  await signIn()
  processScope.lazyPut(Payments)
})

const orders = () => server.world.mall.orders
const orderWith = (name: string) =>
  orders()
    .of('1001')
    .find(({ lines }) => lines[0]!.product.goods.seed.name === name)!

async function openOrder({ id }: { id: string }) {
  const controller = await openPage(OrderDetailController, '/order/detail', { id })
  await vi.waitUntil(() => controller.order)
  return controller
}

it.each<[string, OrderState, string, DetailButton[]]>([
  ['半入耳真无线耳机', 'WAIT_FOR_PAY', 'pendingPayment address countdown', ['cancel']],
  ['珐琅铸铁汤锅', 'WAIT_FOR_SEND', 'pendingShipment', ['refund', 'remind']],
  ['小羊毛圆领开衫', 'WAIT_FOR_SEND', 'pendingShipment', ['refund', 'remind']],
  ['60支长绒棉四件套', 'PARTIAL_DELIVERY', 'sellerShipped address countdown', ['refund', 'remind']],
  ['每日坚果混合装', 'SHIPPED', 'sellerShipped address countdown', ['receive']],
  ['意式拼配咖啡豆', 'WAIT_FOR_COMMENT', 'signedFor', []],
  ['复古拍立得相机', 'AFS', 'signedFor', ['followRefund']],
  ['黄油曲奇铁盒', 'PART_REFUNDED', 'signedFor address', []],
  ['加厚纯棉浴巾', 'DEFAULT_COMMENT', 'signedFor', ['remove']],
  ['会员年卡', 'COMPLETE', 'signedFor', ['remove']],
  ['云感缓震跑鞋', 'EXCHANGE_IN_PROGRESS', 'transactionClosed', ['receive']],
  ['静音无线鼠标', 'BUYER_CANCEL_CLOSE', 'transactionClosed', ['remove']],
])('%s, %s: %s, %j', async (name, status, look, buttons) => {
  const order = orderWith(name)
  expect(order.status).toBe(status)
  const detail = await openOrder(order)
  const { mayEditAddress, deadline } = detail
  const shown = [detail.status, mayEditAddress && 'address', deadline !== null && 'countdown']
  expect([shown.filter(Boolean).join(' '), detail.buttons]).toEqual([look, buttons])
})

it('doesn’t count down to the receipt of an order whose refund is under way, and leads to the refund', async () => {
  const order = orderWith('60支长绒棉四件套')
  const application = { type: 'REFUND' as const, reason: 'UNWANTED', description: '', images: [] }
  server.world.mall.afterSales.apply(order, [order.lines[0]!.id], application)
  const { status, deadline, buttons } = await openOrder(order)
  expect([status, deadline, buttons]).toEqual(['sellerShipped', null, ['followRefund']])
})

async function putInCart(order: ReturnType<typeof orderWith>) {
  const [{ sku, product }] = order.lines as [(typeof order.lines)[0]]
  const inCart = { exhibitionId: product.venue.id, productId: product.id, productSkuId: sku.id }
  await find(Cart).add({ ...inCart, name: '', image: '', quantity: 1, selected: true })
}

it('pays an unpaid order once, when it is clear how', async () => {
  const order = orderWith('半入耳真无线耳机')
  server.world.members.balance.add('1001', { amount: 500_00, title: '', bizType: '', orderNo: '' })
  await putInCart(order)
  const detail = await openOrder(order)
  expect(await detail.pay()).toBe(false)
  expect(feedback.shown?.text).toBe('请选择支付方式')
  const payments = find(Payments)
  await vi.waitUntil(() => payments.channels.length)
  payments.selectChannel('BALANCE_PAY')
  const balance = server.world.members.balance.of('1001').length
  await Promise.all([detail.pay(), detail.pay()])
  expect([feedback.shown?.text, detail.status]).toEqual(['支付成功', 'pendingShipment'])
  expect(server.world.members.balance.of('1001').length).toBe(balance + 1)
  await vi.waitUntil(() => find(Cart).count === 0)
})

it('takes an order out of the cart that was paid while the phone had closed the page', async () => {
  const order = orderWith('半入耳真无线耳机')
  await putInCart(order)
  await openOrder(order)
  orders().pay(order, 'WECHAT_APP')
  await reloadPage(OrderDetailController)
  await vi.waitUntil(() => find(Cart).count === 0)
})

it('pays nothing that was paid or cancelled on another phone, and shows what has become of it', async () => {
  const order = orderWith('半入耳真无线耳机')
  const detail = await openOrder(order)
  const payments = find(Payments)
  await vi.waitUntil(() => payments.channels.length)
  payments.selectChannel('WECHAT_APP')
  orders().cancel(order)
  await detail.pay()
  expect([detail.status, detail.order!.status]).toEqual(['transactionClosed', 'BUYER_CANCEL_CLOSE'])
})

it('sends an order to the address that is picked, and only then', async () => {
  const order = orderWith('每日坚果混合装')
  const [home, office] = server.world.addresses.of('1001')
  const detail = await openOrder(order)
  const pick = async (address?: typeof home) => {
    const editing = detail.editAddress()
    nav.back(address)
    await editing
  }
  await pick()
  expect(order.address.address).toBe(home!.address)
  await pick(office)
  await vi.waitUntil(() => detail.order!.delivery.address === office!.address)
  orders().receive(order)
  await expect(pick(home)).rejects.toThrow('订单当前不能修改地址')
  await vi.waitUntil(() => detail.status === 'signedFor')
  expect(order.address.address).toBe(office!.address)
})

it('returns each product by itself: leads to the form, then to the state of the return', async () => {
  const { afterSales } = server.world.mall
  const order = orderWith('生姜控油洗发水')
  const detail = await openOrder(order)
  const ask = (at: number) => {
    const application = { type: 'REFUND' as const, reason: 'NOT_WANTED', description: '', images: [] }
    return afterSales.apply(order, [order.lines[at]!.id], application).id
  }
  const lines = () => detail.order!.itemList.map((line) => lineState(line))
  const leadsTo = (open: () => unknown, afsId: string) => {
    void open()
    expect(nav.top).toMatchObject({ name: '/order/refund_detail', args: { afsId, orderId: order.id } })
    nav.back()
  }

  const first = ask(0)
  await detail.load()
  expect([lines(), detail.buttons]).toEqual([['inCase', 'kept'], ['followRefund']])
  leadsTo(() => detail.onButtonClick('followRefund'), first)
  server.world.clock.move(2 * 60_000)
  await detail.load()
  expect([lines(), detail.buttons, detail.status]).toEqual([['refunded', 'kept'], [], 'signedFor'])
  void detail.applyForRefund('', detail.order!.itemList[1])
  expect(nav.top).toMatchObject({ args: { model: { type: '', itemList: [{ name: '牛油果滋养护发素' }] } } })
  nav.back()

  const second = ask(1)
  await detail.load()
  expect([lines(), detail.buttons]).toEqual([['refunded', 'inCase'], ['followRefund']])
  leadsTo(() => detail.onButtonClick('followRefund'), second)
  leadsTo(() => detail.onLineTap(detail.order!.itemList[0]!), first)
  nav.back()

  const membership = await openOrder(orderWith('会员年卡'))
  void membership.applyForRefund('')
  expect([feedback.shown?.text, nav.top!.name]).toEqual(['虚拟商品暂不支持退款', '/order/detail'])
})

it('closes once its order is deleted', async () => {
  const order = orderWith('静音无线鼠标')
  const detail = await openOrder(order)
  const deleting = detail.onButtonClick('remove')
  nav.back(true)
  await deleting
  expect([feedback.shown?.text, nav.top!.name]).toEqual(['删除成功!', '/'])
  expect(orders().of('1001')).not.toContain(order)
})
