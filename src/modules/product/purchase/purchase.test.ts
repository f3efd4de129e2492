import { longId, server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { Cart } from '@/core/cart/Cart'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback } from '@/design/overlay/feedback'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { DeliveryAddress } from './DeliveryAddress'
import { Purchase, type PurchaseOptions } from './Purchase'
import { PurchaseDialog } from './PurchaseDialog'

const session = find(LoginSession)
let cart: Cart

beforeEach(async () => {
  await signIn()
  cart = find(Cart)
})

const productOf = (name: string, venueId?: string) =>
  server.world.mall.catalogue.products.find(
    ({ goods, venue }) => goods.seed.name === name && venue.seed.id === (venueId ?? venue.seed.id),
  )!

async function choose(name: string, options: PurchaseOptions = {}, venueId?: string) {
  const { id } = productOf(name, venueId)
  const purchase = new Purchase(await Apis.mallProductGetSku({ id }), options, new DeliveryAddress())
  expect(await purchase.mayOpen()).toBe(true)
  return purchase
}

const cartLines = () =>
  cart.lines.map(
    ({ exhibitionId, productSkuId, quantity, selected }) =>
      `${exhibitionId} ${productSkuId} ×${quantity}${selected ? ' ✓' : ''}`,
  )

it.each([
  ['90白鹅绒短款羽绒服', undefined, /^该商品\d\d月\d\d \d\d:\d\d开启购买$/],
  ['极昼Pad 11英寸平板', undefined, /^该商品\d\d月\d\d \d\d:\d\d开启购买$/],
  ['茉莉银毫', '1021', /^该商品已结束销售$/],
  ['明前狮峰龙井', undefined, /^该商品暂无库存，请选择其它商品$/],
])('says why %s can’t be bought', async (name, venueId, text) => {
  await PurchaseDialog.show(productOf(name, venueId).id)
  expect(feedback.shown?.text).toMatch(text)
  expect(nav.top!.name).toBe('/')
})

it('has a guest sign in first, and tap again', async () => {
  await session.signOut()
  const showing = PurchaseDialog.show(productOf('手作粗陶马克杯').id)
  await vi.waitUntil(() => nav.top!.name === '/login')
  nav.back(true)
  await showing
  expect(nav.top!.name).toBe('/')
})

it.each([
  { quota: 2, perLimit: 5, inventory: 9, most: 2, text: '此商品限购2件' },
  { quota: 0, perLimit: 3, inventory: 9, most: 3, text: '此商品限购3件' },
  { quota: 0, perLimit: 0, inventory: 4, most: 4, text: undefined },
])('counts up to $most', async ({ quota, perLimit, inventory, most, text }) => {
  const { skuData } = await choose('手作粗陶马克杯')
  const purchase = new Purchase(
    {
      ...skuData,
      perLimit,
      exhibitionPark: {
        ...skuData.exhibitionPark,
        exhibitionParkLimit: { exhibitionParkQuota: quota },
      },
      skuStockList: [{ ...skuData.skuStockList[0]!, inventory }],
    },
    {},
    new DeliveryAddress(),
  )
  const toast = vi.spyOn(feedback, 'toast')
  for (let taps = 0; taps < 6; taps++) purchase.addPiece()
  expect([purchase.count, toast.mock.lastCall?.[0]]).toEqual([most, text])
  toast.mockRestore()
})

it('keeps picture and price of a combination that is not sold, and refuses to buy it', async () => {
  const { goods } = productOf('260克重磅纯棉圆领T恤')
  goods.skus = goods.skus.filter(({ options }) => options.map(({ option }) => option).join() !== '炭黑,M')
  const purchase = await choose('260克重磅纯棉圆领T恤')
  purchase.addPiece()
  purchase.changeSku('颜色', '炭黑')
  const { pic, price } = purchase.selectedSku!
  purchase.changeSku('尺码', 'M')
  expect(purchase.selectedSku).toMatchObject({ pic, price, inventory: 0 })
  expect([purchase.count, await purchase.mayConfirm()]).toEqual([1, false])
  expect(feedback.shown?.text).toBe('该商品暂无库存,请选择其它商品')
  purchase.changeSku('尺码', 'L')
  expect(await purchase.mayConfirm()).toBe(true)
})

it('adds to the line of the same SKU in the same venue', async () => {
  const add = async (venueId: string) => {
    const purchase = await choose('每日坚果混合装', {}, venueId)
    purchase.addPiece()
    await purchase.carryOut()
  }
  for (const venueId of ['1007', '1017', '1007']) await add(venueId)
  const [, large] = productOf('每日坚果混合装').goods.skus
  expect(cartLines()).toEqual([`${longId(1007)} ${large!.id} ×4`, `${longId(1017)} ${large!.id} ×2`])
  expect(cart.count).toBe(6)
  expect(feedback.shown?.text).toBe('添加购物车成功')
})

it('changes a line in its place, and joins it with one that is there already', async () => {
  const [red, blue] = productOf('手作粗陶马克杯').goods.skus
  await (await choose('手作粗陶马克杯')).carryOut()
  await (await choose('加厚纯棉浴巾')).carryOut()
  const [mug, towel] = cart.lines
  await cart.select([mug!], true)
  const editTo = async (sku: typeof red, count = 1) => {
    const purchase = await choose('手作粗陶马克杯', {
      purpose: 'editCart',
      selectedSkuId: mug!.productSkuId,
      selectedCount: mug!.quantity,
    })
    for (const { spec, option } of sku!.options) purchase.changeSku(spec, option)
    while (purchase.count < count) purchase.addPiece()
    await purchase.carryOut()
  }
  await editTo(blue, 3)
  expect(cartLines()).toEqual([
    `${longId(1014)} ${blue!.id} ×3 ✓`,
    `${longId(1013)} ${towel!.productSkuId} ×1`,
  ])

  await (await choose('手作粗陶马克杯')).carryOut()
  await editTo(red, 2)
  expect(cartLines()).toEqual([
    `${longId(1013)} ${towel!.productSkuId} ×1`,
    `${longId(1014)} ${red!.id} ×2 ✓`,
  ])
})

it('buys at once: one line, the venue’s coupons, the chosen address; the cart stays as it is', async () => {
  const purchase = await choose('手作粗陶马克杯', { purpose: 'pay' })
  const { skuData, delivery } = purchase
  const choosing = delivery.choose()
  const office = server.world.addresses.of('1001')[1]
  nav.back(office)
  await choosing
  expect(await purchase.mayConfirm()).toBe(true)
  await purchase.carryOut()
  expect(nav.top).toMatchObject({
    name: '/order/confirm',
    args: {
      address: office,
      couponIds: skuData.exhibitionPark.couponList.map(({ id }) => id),
      orderItemList: [{ exhibitionId: longId(1014), productSkuId: purchase.selectedSku!.id, quantity: 1 }],
      orderTypeEnum: 'MALL',
    },
  })
  expect(cartLines()).toEqual([])
})

it('asks for an address before anything is bought', async () => {
  await signIn('1004')
  const purchase = await choose('手作粗陶马克杯', { purpose: 'pay' })
  const confirming = purchase.mayConfirm()
  await vi.waitUntil(() => nav.top!.kind === 'dialog')
  nav.back(true)
  await vi.waitUntil(() => nav.top!.name === '/user/address')
  const [address] = server.world.addresses.of('1001')
  nav.back(address)
  expect(await confirming).toBe(false)
  expect(await purchase.mayConfirm()).toBe(true)
  expect(purchase.delivery.value).toEqual(address)
})
