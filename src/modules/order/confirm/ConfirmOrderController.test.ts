import { openPage, reloadPage, topPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { UserAddress } from '@/api/records/user/UserAddress'
import { Cart } from '@/core/cart/Cart'
import { feedback } from '@/design/overlay/feedback'
import { connectivity } from '@/platform/connectivity/connectivity'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav, type RouteArgs } from '@/platform/navigation'
import { find, processScope } from '@/platform/registry'
import { ProductDetailsController } from '../../product/details/ProductDetailsController'
import { PayResultController } from '../pay_result/PayResultController'
import { Payments } from '../payment/Payments'
import { ConfirmOrderController } from './ConfirmOrderController'

let payments: Payments

beforeEach(async () => {
  await signIn()
  processScope.lazyPut(Payments)
  payments = find(Payments)
  await vi.waitUntil(() => payments.channels.length)
  payments.selectChannel('BALANCE_PAY')
})

const mall = () => server.world.mall
const productOf = (name: string, venueId?: string) =>
  mall().catalogue.products.find(
    ({ goods, venue }) => goods.seed.name === name && venue.seed.id === (venueId ?? venue.seed.id),
  )!

interface Choice {
  quantity: number
  address: UserAddress
}

/** Opens the checkout for some pieces of one product and waits for its price. */
async function checkout(
  product: ReturnType<typeof productOf>,
  { quantity = 1, address = server.world.addresses.of('1001')[0]! }: Partial<Choice> = {},
) {
  const args: RouteArgs<'/order/confirm'> = {
    address,
    couponIds: [],
    orderItemList: [
      {
        productId: product.id,
        productSkuId: product.goods.skus[0]!.id,
        exhibitionId: product.venue.id,
        quantity,
      },
    ],
  }
  const controller = await openPage(ConfirmOrderController, '/order/confirm', args)
  if (args.address.id) await vi.waitUntil(() => controller.pricedOrder)
  return controller
}

const newestOrder = () => mall().orders.of('1001')[0]!

it('pays with points as far as the user wants', async () => {
  const controller = await checkout(productOf('手工咸蛋黄酥'))
  expect([controller.payableAmount, controller.useIntegral]).toEqual([39.92, true])
  await controller.choosePoints(false)
  expect([controller.payableAmount, feedback.shown?.text]).toEqual([49.9, '已取消积分抵扣，改为现金支付'])
  await controller.choosePoints(true)
  expect([controller.payableAmount, feedback.shown?.text]).toEqual([39.92, '已抵扣¥9.98，剩余现金支付'])
})

it('keeps the coupons when the points are switched off', async () => {
  const controller = await checkout(productOf('每日坚果混合装', '1017'), { quantity: 2 })
  const { couponIdList } = controller.pricedOrder!
  expect(couponIdList).toHaveLength(1)
  const price = vi.spyOn(Apis, 'mallOrderInitOrder')
  await controller.choosePoints(false)
  expect(price.mock.lastCall![0].couponIds).toEqual(couponIdList)
})

it('orders what the page shows, also where a change could not be priced', async () => {
  const [home, office] = server.world.addresses.of('1001')
  const controller = await checkout(productOf('手工咸蛋黄酥'), { quantity: 2, address: home })
  const pick = async (address?: UserAddress) => {
    const editing = controller.editAddress()
    nav.back(address)
    await editing
    if (address) await vi.waitUntil(() => controller.address.id === address.id)
  }
  await pick(office)
  await pick()
  // The page does the same after the coupons were shown.
  await controller.load()
  expect(controller.address.id).toBe(office!.id)
  server.switches.fail('/api/app/mall/order/initOrder')
  await expect(controller.changeAddress(home)).rejects.toThrow()
  await expect(controller.choosePoints(false)).rejects.toThrow()
  expect([controller.address.id, controller.useIntegral]).toEqual([office!.id, true])

  const due = controller.payableAmount
  await controller.pay()
  expect(newestOrder().address.addressId).toBe(office!.id)
  expect(newestOrder().payFen).toBe(Math.round(due * 100))
})

it('follows an address that is corrected or deleted on the list', async () => {
  const [home, office] = server.world.addresses.of('1001')
  const third = server.world.addresses.add('1001', { ...office!, isDefault: false })
  const controller = await checkout(productOf('手工咸蛋黄酥'), { address: { ...office! } })
  const leaveListAfter = async (change: Promise<unknown>) => {
    const editing = controller.editAddress()
    await change
    nav.back()
    await editing
  }
  await leaveListAfter(Apis.userAddressUpdate({ ...office!, address: '2号' }))
  expect(controller.address).toMatchObject({ id: office!.id, address: '2号' })
  await leaveListAfter(Apis.userAddressDelete({ ids: office!.id }))
  expect(controller.address.id).toBe(home!.id)
  await leaveListAfter(Apis.userAddressDelete({ ids: home!.id }))
  expect(controller.address.id).toBe(third.id)
  await leaveListAfter(Apis.userAddressDelete({ ids: third.id }))
  expect([controller.address.id, controller.pricedOrder]).toEqual(['', null])
})

it('goes on with an address that was chosen while there was no price', async () => {
  const [, office] = server.world.addresses.of('1001')
  const controller = await checkout(productOf('手作粗陶马克杯'))
  // The user has deleted all addresses.
  await controller.changeAddress()
  const undo = server.switches.fail('/api/app/mall/order/initOrder')
  await expect(controller.changeAddress(office)).rejects.toThrow()
  expect([controller.address.id, controller.failure]).toEqual([office!.id, expect.anything()])
  undo()
  await controller.load()
  expect([controller.address.id, controller.pricedOrder]).toEqual([office!.id, expect.anything()])
})

it('makes and pays one order however often the button is tapped, and clears the cart of it', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  const cart = find(Cart)
  const { args } = nav.top as { args: RouteArgs<'/order/confirm'> }
  const line = { ...args.orderItemList[0]!, name: '', image: '', selected: true }
  await cart.add(line)
  await cart.add({ ...line, exhibitionId: 'other' })
  const before = mall().orders.of('1001').length
  await Promise.all([controller.pay(), controller.pay()])
  expect(mall().orders.of('1001').length).toBe(before + 1)
  expect(newestOrder().status).toBe('WAIT_FOR_SEND')
  expect(nav.top).toMatchObject({
    name: '/product/pay_success',
    args: { result: 'paid', channel: 'BALANCE_PAY' },
  })
  expect(cart.lines.map(({ exhibitionId }) => exhibitionId)).toEqual(['other'])
})

it('leaves in the cart what was not ticked there, though the same was bought', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  const { args } = nav.top as { args: RouteArgs<'/order/confirm'> }
  const cart = find(Cart)
  await cart.add({ ...args.orderItemList[0]!, name: '', image: '', selected: false })
  await controller.pay()
  expect(newestOrder().status).toBe('WAIT_FOR_SEND')
  expect(cart.lines).toContainEqual(expect.objectContaining({ selected: false }))
})

it('keeps after a reload what the user has chosen', async () => {
  const [, office] = server.world.addresses.of('1001')
  const before = await checkout(productOf('手工咸蛋黄酥'))
  await before.changeAddress(office!)
  await before.choosePoints(false)
  payments.selectChannel('ALIPAY_APP')
  const { kept } = nav.top!
  payments.selectChannel('')
  nav.top!.kept = kept
  const after = await reloadPage(ConfirmOrderController)
  await vi.waitUntil(() => after.pricedOrder)
  expect([after.address.id, after.payableAmount, payments.selectedChannel]).toEqual([
    office!.id,
    49.9,
    'ALIPAY_APP',
  ])
})

it('leads to the order where the phone has ended the application over the payment', async () => {
  const before = mall().orders.of('1001').length
  const controller = await checkout(productOf('手作粗陶马克杯'))
  server.switches.hold('/api/app/payment/info/unifiedPay')
  void controller.pay()
  await vi.waitUntil(() => mall().orders.of('1001').length > before)
  await reloadPage(ConfirmOrderController)
  await vi.waitUntil(() => nav.top!.name === '/order/detail')
  expect(nav.top!.args).toEqual({ id: newestOrder().id })
})

it('is still there after a reload where the order never reached the server', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  connectivity.type = 'none'
  await expect(controller.pay()).rejects.toThrow()
  connectivity.type = 'wifi'
  const again = await reloadPage(ConfirmOrderController)
  await vi.waitUntil(() => again.pricedOrder)
  await again.pay()
  expect(nav.top!.name).toBe('/product/pay_success')
})

it('prices anew what was priced too long ago, and says so for as long as it takes to read', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  const old = controller.pricedOrder
  server.world.clock.move(3 * 3600_000)
  await controller.pay()
  expect(nav.top!.name).toBe('/order/confirm')
  expect(feedback.shown).toEqual({ kind: 'toast', text: '订单已失效，请重新下单' })
  expect(controller.pricedOrder).not.toBe(old)
  await controller.pay()
  expect(nav.top!.name).toBe('/product/pay_success')
})

it('leads from a failed payment to the order, which can still be paid', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  payments.selectChannel('WECHAT_APP')
  server.switches.fail('/api/app/payment/info/unifiedPay')
  await controller.pay()
  expect(nav.top).toMatchObject({ name: '/product/pay_success', args: { result: 'failed' } })
  await (await topPage(PayResultController)).openOrder()
  expect(nav.top).toMatchObject({ name: '/order/detail', args: { id: newestOrder().id } })
})

it.each([
  ['paid', () => mall().orders.pay(newestOrder(), 'WECHAT_APP')],
  ['closed', () => mall().orders.cancel(newestOrder())],
])('shows that an order is %s where its payment only seems to have failed', async (result, happen) => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  payments.selectChannel('WECHAT_APP')
  server.switches.fail('/api/app/payment/info/unifiedPay')
  const release = server.switches.hold('/api/app/order/info/page')
  await controller.pay()
  const page = await topPage(PayResultController)
  expect(page.result).toBe('failed')
  happen()
  release()
  await vi.waitUntil(() => page.result === result)
})

it('shows a payment that arrives late once its user is back', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  payments.selectChannel('WECHAT_APP')
  server.switches.fail('/api/app/payment/info/unifiedPay')
  await controller.pay()
  const looking = vi.spyOn(Apis, 'orderInfoPage')
  const page = await topPage(PayResultController)
  await vi.waitUntil(() => looking.mock.settledResults[0]?.type === 'fulfilled')
  lifecycle.isInFront = false
  mall().orders.pay(newestOrder(), 'WECHAT_APP')
  lifecycle.isInFront = true
  await vi.waitUntil(() => page.result === 'paid')
})

it('calls a purchase of several orders paid only if each of them is', async () => {
  const { pricedOrder, address } = await checkout(productOf('手作粗陶马克杯'))
  const orderList = ['BUYER_CANCEL_CLOSE', 'SHIPPED'].map((state) => {
    const { orderNo } = mall()
      .orders.of('1001')
      .find(({ status }) => status === state)!
    return { ...pricedOrder!.orderList[0]!, orderNo }
  })
  const page = await openPage(PayResultController, '/product/pay_success', {
    result: 'failed',
    initOrder: { ...pricedOrder!, orderList },
    address,
    channel: 'WECHAT_APP',
  })
  await vi.waitUntil(() => page.result !== 'failed')
  expect(page.result).toBe('closed')
})

it('leads to the orders, and pays nothing, where the last piece has gone', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  productOf('手作粗陶马克杯').goods.skus[0]!.stock = 0
  await controller.pay()
  expect(feedback.shown?.text).toBe('商品已售罄!')
  expect(nav.top).toMatchObject({ name: '/order/list', args: { type: 0 } })
})

it('tells a refusal from a failed load, and sells nothing that has just been refused', async () => {
  const cup = productOf('手作粗陶马克杯')
  const product = await openPage(ProductDetailsController, '/product', { id: cup.id })
  await vi.waitUntil(() => product.selectedSku)
  const controller = await checkout(cup, { quantity: 2 })
  cup.goods.skus[0]!.stock = 1
  server.world.clock.move(3 * 3600_000)
  await expect(controller.pay()).rejects.toThrow()
  expect([controller.refusal, controller.pricedOrder]).toEqual(['「手作粗陶马克杯」库存不足，仅剩1件', null])
  await vi.waitUntil(() => product.selectedSku!.inventory === 1)

  server.switches.fail('/api/app/mall/order/initOrder')
  await expect(controller.load()).rejects.toThrow()
  expect([controller.refusal, controller.failure]).toEqual([null, expect.anything()])
})

it('asks for a way to pay first, and needs none where points pay for all', async () => {
  payments.selectChannel('')
  await (await checkout(productOf('手工咸蛋黄酥'))).pay()
  expect([feedback.shown?.text, nav.top!.name]).toEqual(['请选择支付方式', '/order/confirm'])
  nav.back()
  payments.selectChannel('WECHAT_APP')
  const controller = await checkout(productOf('手工编织收纳筐', '1020'))
  expect([controller.pricedOrder?.zeroPayable, payments.selectedChannel]).toEqual([true, ''])
  await controller.pay()
  expect(nav.top).toMatchObject({ name: '/product/pay_success', args: { result: 'paid' } })
})

it('takes the default address where it is opened without one, or the first that is made', async () => {
  const none = UserAddress.parse({})
  const controller = await checkout(productOf('手作粗陶马克杯'), { address: none })
  await vi.waitUntil(() => controller.pricedOrder)
  expect(controller.address.isDefault).toBe(true)
  nav.back()

  await signIn('1004')
  const first = await checkout(productOf('手作粗陶马克杯'), { address: none })
  const editing = first.editAddress()
  await Apis.userAddressAdd({ ...controller.address, id: '' })
  nav.back((await Apis.userAddressList())[0])
  await editing
  await vi.waitUntil(() => first.pricedOrder)
  expect(first.pricedOrder!.productPrice).toBe(49)
})

it('shows and takes all that is due, postage included', async () => {
  const [, office] = server.world.addresses.of('1001')
  office!.province = '新疆维吾尔自治区'
  const controller = await checkout(productOf('手作粗陶马克杯'), { address: office })
  const due = controller.payableAmount
  await controller.pay()
  const { payFen, postageFen } = newestOrder()
  expect([postageFen, payFen]).toEqual([1500, Math.round(due * 100)])
})

it('takes nothing from whoever has left while the order was being made', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  const release = server.switches.hold('/api/app/order/info/create')
  const paying = controller.pay()
  nav.top!.close()
  release()
  await paying
  expect(newestOrder().status).toBe('WAIT_FOR_PAY')
})

it('leaves in the cart what was ordered and not paid for', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  const { args } = nav.top as { args: RouteArgs<'/order/confirm'> }
  const cart = find(Cart)
  await cart.add({ ...args.orderItemList[0]!, name: '', image: '', selected: true })
  payments.selectChannel('WECHAT_APP')
  server.switches.fail('/api/app/payment/info/unifiedPay')
  await controller.pay()
  // It asks once more what has become of the order.
  await (await topPage(PayResultController)).openOrder()
  expect([newestOrder().status, cart.count]).toEqual(['WAIT_FOR_PAY', 1])
})

it('goes on to pay where nobody can tell whether the order is ready', async () => {
  const controller = await checkout(productOf('手作粗陶马克杯'))
  server.switches.fail('/api/app/order/info/createResult')
  await controller.pay()
  expect([newestOrder().status, nav.top!.name]).toEqual(['WAIT_FOR_SEND', '/product/pay_success'])
})
