import { orderQuery } from '@tests/orderQuery'
import { longId, server } from '@tests/server'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { Http } from '@/api/Http'
import type { OrderQuery } from '@/api/records/order/OrderQuery'
import type { PricedOrder } from '@/api/records/order/PricedOrder'
import { trackOf } from '../../world/mall/parcels'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

const tokens = new Map<string, string>()
function as(id: string) {
  if (!tokens.has(id)) tokens.set(id, server.world.sessions.start(id).token)
  Http.changeAuth(tokens.get(id)!)
}
beforeEach(() => {
  tokens.clear()
  as('1001')
})

/** Somebody who has nothing yet, with an address in this province. */
function newcomer(province = '浙江省') {
  const { accounts, addresses } = server.world
  const { id } = accounts.add({ phone: '13911112222' })
  const address = { contact: '小新', phone: '13911112222', province, city: '', district: '', address: '1号' }
  addresses.add(id, { ...address, regionCode: '', latitude: null, longitude: null, isDefault: true })
  as(id)
  return id
}

type Wanted = [name: string, quantity: number, venueId?: string]

function lineOf([name, quantity, venueId]: Wanted) {
  const { products } = server.world.mall.catalogue
  const product = products.find(
    ({ goods, venue }) => goods.seed.name === name && venue.seed.id === (venueId ?? venue.seed.id),
  )!
  const [sku] = product.goods.skus
  return { productId: product.id, productSkuId: sku!.id, exhibitionId: product.venue.id, quantity }
}

const skuOf = (name: string) =>
  server.world.mall.catalogue.products.find(({ goods }) => goods.seed.name === name)!.goods.skus[0]!

async function price(wanted: Wanted[], choice: Partial<OrderQuery> = {}) {
  const address = await Apis.userAddressDefault()
  return Apis.mallOrderInitOrder({ ...orderQuery(wanted.map(lineOf), address!.id), ...choice })
}

const create = ({ orderList }: PricedOrder) =>
  Apis.orderInfoCreate({ orderNoList: orderList.map(({ orderNo }) => orderNo), rePay: false })

const orders = async (orderStatus = 0) => (await Apis.orderInfoPage({ page: 1, size: 100, orderStatus })).list

const pay = (tradeNo: string, channel = 'BALANCE_PAY', payType = 'BALANCE') =>
  Apis.paymentInfoUnifiedPay({ channel, payType, tradeNo })

const SUMS = [
  'productPrice',
  'memberPrice',
  'activityPrice',
  'couponPrice',
  'integralAmount',
  'totalPrice',
  'totalPostage',
] as const

it.each<[string, string, Wanted[], Parameters<typeof price>[1], number[]]>([
  ['member price', '1001', [['法国亚麻立领宽松衬衫', 1]], { noCoupon: true }, [229, 11.4, 0, 0, 0, 217.6, 0]],
  [
    'full price and postage',
    'new',
    [
      ['高钙纯牛奶', 1],
      ['海盐苏打饼干', 1],
    ],
    {},
    [79.8, 0, 0, 0, 0, 79.8, 8],
  ],
  ['far away', '新疆', [['高钙纯牛奶', 1]], {}, [59.9, 0, 0, 0, 0, 59.9, 15]],
  [
    'any three for 99, the dearest first',
    'new',
    [
      ['奶香夏威夷果', 2],
      ['炭烤猪肉脯', 2],
    ],
    {},
    [153.6, 0, 17.7, 0, 0, 135.9, 0],
  ],
  ['a coupon from 159 on', 'new', [['每日坚果混合装', 2, '1017']], {}, [159.8, 0, 0, 30, 0, 129.8, 0]],
  [
    'no coupon wanted',
    'new',
    [['每日坚果混合装', 2, '1017']],
    { noCoupon: true },
    [159.8, 0, 0, 0, 0, 159.8, 0],
  ],
  ['points for a fifth', '1001', [['手工咸蛋黄酥', 1]], { integral: true }, [49.9, 0, 0, 0, 9.98, 39.92, 0]],
  [
    'points for all of it',
    '1001',
    [['手工编织收纳筐', 1, '1020']],
    { integral: true },
    [39, 1.9, 0, 0, 37.1, 0, 0],
  ],
])('prices %s', async (_, who, wanted, choice, expected) => {
  if (who === '1001') as(who)
  else newcomer(who === 'new' ? undefined : who)
  const priced = await price(wanted, choice)
  expect(SUMS.map((sum) => priced[sum])).toEqual(expected)
})

it('makes an order once however often it is asked, and gives stock, coupon and points back with its end', async () => {
  const sku = skuOf('每日坚果混合装')
  const { stock } = sku
  const priced = await price([['每日坚果混合装', 2, '1017']], { integral: true })
  expect(priced.couponPrice).toBe(30)
  const [first, second] = await Promise.all([create(priced), create(priced)])
  expect(second).toBe(first)
  expect(await Apis.orderInfoCreateResult({ tradeNo: first })).toMatchObject({ data: 1 })
  expect(sku.stock).toBe(stock - 2)
  const { integral } = await Apis.userMemberInfoPerson()
  expect(integral).toBe(priced.availableIntegral - priced.useIntegration)
  // The best coupon is used now, so the next best is taken. It comes back when the order ends.
  expect((await price([['每日坚果混合装', 2, '1017']])).couponPrice).toBe(15)
  const [order] = await orders(1)
  await Apis.orderInfoCancel({ id: order!.id })
  expect((await price([['每日坚果混合装', 2, '1017']])).couponPrice).toBe(30)
  expect([sku.stock, (await Apis.userMemberInfoPerson()).integral]).toEqual([stock, priced.availableIntegral])
})

it('sells the last piece to the first of two buyers', async () => {
  skuOf('手作粗陶马克杯').stock = 1
  const mine = await price([['手作粗陶马克杯', 1]])
  newcomer()
  const theirs = await price([['手作粗陶马克杯', 1]])
  expect(await Apis.orderInfoCreateResult({ tradeNo: await create(theirs) })).toMatchObject({ data: 1 })
  as('1001')
  expect(await Apis.orderInfoCreateResult({ tradeNo: await create(mine) })).toMatchObject({ data: -1 })
  await expect(price([['手作粗陶马克杯', 1]])).rejects.toThrow('「手作粗陶马克杯」库存不足')
})

it('sells as much as a buyer may have, and refuses what the application only hides', async () => {
  await expect(price([['轻薄笔记本14', 2]])).rejects.toThrow('「轻薄笔记本14」限购1件')
  await expect(price([['奶香夏威夷果', 7]])).rejects.toThrow('「奶香夏威夷果」限购6件')
  await expect(price([['90白鹅绒短款羽绒服', 1]])).rejects.toThrow('商品还未开售')
  expect(await price([['茉莉银毫', 1, '1021']])).toMatchObject({ disabledPay: true })

  await create(await price([['轻薄笔记本14', 1]]))
  await expect(price([['轻薄笔记本14', 1]])).rejects.toThrow('「轻薄笔记本14」限购1件')
  const [order] = await orders(1)
  await expect(Apis.orderInfoReceipt({ id: order!.id })).rejects.toThrow('订单当前不能确认收货')
  await expect(Apis.orderInfoDelete({ id: order!.id })).rejects.toThrow('订单未完成，不能删除')
})

it('shows, cancels and sells nothing of what belongs to somebody else', async () => {
  const [coupon] = server.world.mall.coupons.heldBy('1001').unused
  const [order] = await orders()
  const cup = await price([['手作粗陶马克杯', 1]])
  newcomer()
  await expect(price([['高钙纯牛奶', 1]], { couponIds: [coupon!.id] })).rejects.toThrow('优惠券不可用')
  await expect(Apis.orderInfoDetails({ id: order!.id })).rejects.toThrow('记录不存在')
  await expect(Apis.orderInfoCancel({ id: order!.id })).rejects.toThrow('记录不存在')
  await expect(create(cup)).rejects.toThrow('订单已失效')
})

it('cannot be talked into another price', async () => {
  for (const quantity of [-1, 0, 1.5, 1e9]) {
    await expect(price([['手作粗陶马克杯', quantity]])).rejects.toThrow('参数错误')
    const line = { ...lineOf(['手作粗陶马克杯', quantity]), name: '', image: '', selected: true }
    await expect(Apis.mallOrderInitCart([line])).rejects.toThrow('参数错误')
  }

  const priced = [await price([['每日坚果混合装', 2, '1017']]), await price([['每日坚果混合装', 2, '1017']])]
  expect(priced.map(({ couponPrice }) => couponPrice)).toEqual([30, 30])
  const together = { ...priced[0]!, orderList: priced.flatMap(({ orderList }) => orderList) }
  expect(await Apis.orderInfoCreateResult({ tradeNo: await create(together) })).toEqual({
    data: 2,
    message: '优惠券已失效，请重新下单',
  })
  await create(priced[0]!)
  expect(await Apis.orderInfoCreateResult({ tradeNo: await create(priced[1]!) })).toMatchObject({ data: 2 })

  const old = await price([['手作粗陶马克杯', 1]])
  server.world.clock.move(3 * HOUR)
  tokens.clear()
  as('1001')
  await expect(create(old)).rejects.toThrow('订单已失效')
})

it('moves an order along with the time', async () => {
  const { clock } = server.world
  const sku = skuOf('加厚纯棉浴巾')
  const { stock } = sku
  await create(await price([['加厚纯棉浴巾', 1]]))
  clock.move(31 * MINUTE)
  as('1001')
  expect([(await orders())[0]?.status, sku.stock]).toEqual(['BUYER_PAY_TIMEOUT_CLOSE', stock])

  await pay(await create(await price([['加厚纯棉浴巾', 1]])))
  const { id } = (await orders(2))[0]!
  const status = async () => (await Apis.orderInfoDetails({ id })).status
  await Apis.orderInfoPromptDelivery({ id })
  clock.move(2 * MINUTE)
  expect(await status()).toBe('SHIPPED')
  clock.move(DAY)
  tokens.clear()
  as('1001')
  expect((await Apis.orderInfoDetails({ id })).queryTrackData.status).toBe('运输中')
  clock.move(26 * DAY)
  tokens.clear()
  as('1001')
  expect(await status()).toBe('DEFAULT_COMMENT')
})

it('prices the cart as the checkout will, and sets aside what has gone', async () => {
  skuOf('手作粗陶马克杯').stock = 0
  const wanted: [Wanted, boolean][] = [
    [['每日坚果混合装', 2, '1017'], true],
    [['每日坚果混合装', 1, '1007'], false],
    [['手作粗陶马克杯', 1], true],
  ]
  const cart = await Apis.mallOrderInitCart(
    wanted.map(([line, selected]) => ({ ...lineOf(line), name: line[0], image: '', selected })),
  )
  expect(cart).toMatchObject({
    productPrice: 159.8,
    couponPrice: 30,
    exhibitionParkProductList: [
      { id: longId(1017), couponActivity: { desc: '满159减30' } },
      { id: longId(1007), fixedPriceActivity: { desc: '99元任选3件' } },
    ],
    invalidProductList: [{ name: '手作粗陶马克杯' }],
  })
  const checkout = await price([['每日坚果混合装', 2, '1017']], { couponIds: [longId(21017)] })
  expect(cart.totalPrice).toBe(checkout.totalPrice)
  expect(await Apis.mallOrderInitCart([])).toMatchObject({ totalPrice: 0 })
})

it('names each coupon for one venue of the cart only', async () => {
  const { products } = server.world.mall.catalogue
  const venues = [...new Set(products.map(({ venue }) => venue))].filter((venue) => venue.isOpen(Date.now()))
  const cart = await Apis.mallOrderInitCart(
    venues.map((venue) => {
      const { name } = products.find((product) => product.venue === venue)!.goods.seed
      return { ...lineOf([name, 3, venue.seed.id]), name, image: '', selected: true }
    }),
  )
  const coupons = cart.exhibitionParkProductList.flatMap(({ couponActivity }) => couponActivity?.id ?? [])
  expect(coupons.length).toBeGreaterThan(3)
  expect(new Set(coupons).size).toBe(coupons.length)
})

it('refunds what was paid and no more, through each step of a return', async () => {
  const { clock, members } = server.world
  await pay(await create(await price([['加厚纯棉浴巾', 2]])))
  const order = (await orders(2))[0]!
  const [line] = order.itemList
  const ask = (type: 'REFUND' | 'RETURN_REFUND', reason = 'WRONG_SIZE') =>
    Apis.afsInfoApply({
      orderId: order.id,
      itemIdList: [line!.id],
      refundAmount: 9999,
      type,
      reason,
      images: [],
      description: '',
      templateId: null,
      returnTemplateId: null,
    })
  const afsId = await ask('RETURN_REFUND')
  await expect(ask('REFUND')).rejects.toThrow('商品已申请过售后')
  await Apis.afsInfoCancel({ afsId })
  expect((await Apis.orderInfoDetails({ id: order.id })).status).toBe('WAIT_FOR_SEND')

  // Without a picture of the damage the seller refuses.
  const unseen = await ask('REFUND', 'DAMAGED')
  clock.move(2 * MINUTE)
  expect((await Apis.afsInfoDetails({ afsId: unseen })).status).toBe('CLOSE')

  const second = await ask('RETURN_REFUND')
  clock.move(3 * HOUR)
  tokens.clear()
  as('1001')
  const parcel = { afsId: second, logisticsCompany: 'shunfeng', logisticsCode: 'SF1', mobile: '' }
  await Apis.afsInfoReturn(parcel)
  await expect(Apis.afsInfoReturn(parcel)).rejects.toThrow('当前不需要填写物流信息')
  clock.move(3 * DAY)
  tokens.clear()
  as('1001')
  expect(await Apis.afsInfoDetails({ afsId: second })).toMatchObject({ status: 'SUCCESS' })
  const moved = members.balance.of('1001').filter(({ orderNo }) => orderNo === order.orderNo)
  expect(moved.map(({ amount }) => amount / 100)).toEqual([order.payAmount, -order.payAmount!])
  expect((await Apis.orderInfoDetails({ id: order.id })).status).toBe('REFUNDED')
  expect(await Apis.afsInfoNegotiateHistory({ orderId: order.id })).toHaveLength(8)
})

it('tells of each product of an order what was said about it, the newest first', async () => {
  const { clock, mall } = server.world
  const order = mall.orders.of('1001').find(({ status, lines }) => status === 'WAIT_FOR_COMMENT' && lines[1])!
  const application = { type: 'REFUND' as const, reason: 'NOT_WANTED', description: '', images: [] }
  const [first] = order.lines.map(({ id }) => {
    clock.move(1000)
    return mall.afterSales.apply(order, [id], application)
  })
  clock.move(1000)
  mall.afterSales.cancel(first!)
  const said = await Apis.afsInfoNegotiateHistory({ orderId: order.id })
  expect(said.map(({ info }) => info)).toEqual([
    '「生姜控油洗发水」撤销了申请',
    '「牛油果滋养护发素」发起了退款申请，不想要了',
    '「生姜控油洗发水」发起了退款申请，不想要了',
  ])
})

it('sells memberships: each order takes its own sum, and member prices hold from then on', async () => {
  const { clock, members } = server.world
  const id = newcomer()
  members.balance.add(id, { amount: 200_00, title: '', bizType: '', orderNo: '' })
  const cup: Wanted = ['手作粗陶马克杯', 1]
  expect((await price([cup])).memberPrice).toBe(0)
  await pay(await create(await price([['会员月卡', 2], cup])))

  const moved = members.balance
    .of(id)
    .flatMap(({ orderNo, amount }) => (orderNo ? [[orderNo, -amount / 100]] : []))
  expect(new Map(moved as [string, number][])).toEqual(
    new Map((await orders()).map(({ orderNo, payAmount }) => [orderNo, payAmount])),
  )
  expect(Math.round((members.membershipOf(id)!.end - clock.now()) / DAY)).toBe(62)
  expect((await price([cup])).memberPrice).toBeGreaterThan(0)
  clock.move(63 * DAY)
  expect(members.membershipOf(id)).toBe(undefined)
})

it('ends every delivery, and lets no parcel contradict its order', () => {
  const { clock, mall } = server.world
  for (const order of mall.orders.of('1001')) {
    const track = trackOf(order, clock.now())
    const times = track.map(({ time }) => time)
    expect(times).toEqual(times.toSorted((a, b) => b - a))
    if (order.status === 'WAIT_FOR_PICKUP') expect(track[0]?.status).toBe('待取件')
    if (order.lines[0]!.product.goods.seed.membershipDays) expect(track).toEqual([])
  }
  clock.move(40 * DAY)
  const statuses = mall.orders.of('1001').map(({ status }) => status)
  expect(statuses.filter((status) => /DELIVERY|SHIPPED|PICKUP|PROGRESS/.test(status))).toEqual([])
})

it("shows 小明's orders in every state, all readable", async () => {
  const warn = vi.spyOn(console, 'warn')
  const all = await orders()
  expect(new Set(all.map(({ status }) => status)).size).toBe(17)
  for (const { id } of all) await Apis.orderInfoDetails({ id })
  expect((await Apis.afsInfoSearch({ page: 1, size: 10 })).list).toHaveLength(3)
  expect(warn).not.toHaveBeenCalled()
  newcomer()
  expect(await orders()).toEqual([])
})
