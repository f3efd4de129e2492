import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { Dictionaries } from '@/core/dictionaries/Dictionaries'
import { ownPrice } from '@/core/prices/ownPrice'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback } from '@/design/overlay/feedback'
import { retries } from '@/design/refresh/retries'
import { nav } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { ProductDetailsController } from './ProductDetailsController'

const session = find(LoginSession)

beforeEach(async () => {
  await signIn()
  await find(Dictionaries).load()
})

const productOf = (name: string) =>
  server.world.mall.catalogue.products.find(({ goods }) => goods.seed.name === name)!

async function openProduct(name: string) {
  const { id } = productOf(name)
  const controller = await openPage(ProductDetailsController, '/product', { id })
  await vi.waitUntil(() => controller.productDetails && (!session.isLoggedIn || controller.delivery.value))
  return controller
}

it('asks members for the only price that the server names', () => {
  for (const missing of [null, 0]) {
    expect([ownPrice(49, missing).amount, ownPrice(missing, 49).amount]).toEqual([49, 49])
  }
})

it('offers the first SKU in stock, to members at their price if it has one', async () => {
  const { skus } = productOf('手作粗陶马克杯').goods
  Object.assign(skus[0]!, { stock: 0 })
  Object.assign(skus[1]!, { memberFen: 4500 })
  Object.assign(skus[2]!, { memberFen: 0 })
  const memberPrice = { amount: 45, isMemberPrice: true }
  const regularPrice = { amount: 49, isMemberPrice: false }
  const mug = await openProduct('手作粗陶马克杯')
  expect([mug.selectedSku?.id, mug.price]).toEqual([skus[1]!.id, memberPrice])
  session.memberInfo = { ...session.memberInfo!, expireTime: '2026-01-01 00:00:00' }
  expect(mug.price).toEqual(regularPrice)
  await session.signOut()
  expect(mug.price).toEqual(regularPrice)
  await signIn('1002')
  expect(mug.price).toEqual(regularPrice)
  Object.assign(skus[1]!, { stock: 0 })
  await mug.load()
  expect([mug.selectedSku?.id, mug.price]).toEqual([skus[2]!.id, regularPrice])
  for (const sku of skus) sku.stock = 0
  await mug.load()
  expect([mug.selectedSku, mug.price]).toEqual([null, regularPrice])
  await mug.openPurchase(false)
  expect(feedback.shown?.text).toBe('该商品暂无库存，请选择其它商品')
})

it('names the shop’s promises and one coupon of each kind', async () => {
  const nuts = await openProduct('每日坚果混合装')
  expect(nuts.guaranteeList.map(({ tag, title }) => [tag, title])).toEqual([
    [7, '7天无理由退货'],
    [3, '假一赔三'],
    [6, '极速退款'],
  ])
  const { exhibitionPark } = nuts.productDetails!
  const [fixedPrice] = exhibitionPark.fixedPriceList
  const couponList = ['满99减10', '满199减30'].map((descForClient) => ({ ...fixedPrice!, descForClient }))
  nuts.record.value = { ...nuts.productDetails!, exhibitionPark: { ...exhibitionPark, couponList } }
  expect(nuts.coupons.map(({ descForClient }) => descForClient)).toEqual(['满99减10', '99元任选3件'])
})

it('opens the sale on a page that is waiting for it', async () => {
  const phone = await openProduct('极昼Pad 11英寸平板')
  expect(phone.isOnSale).toBe(false)
  vi.useFakeTimers({ now: phone.productDetails!.exhibitionPark.onlineGmtStart + 1000 })
  expect(phone.isOnSale).toBe(true)
  vi.useRealTimers()
})

it('has pages of their own for two products, each with the address that was picked there', async () => {
  const [mug, towel] = [await openProduct('手作粗陶马克杯'), await openProduct('加厚纯棉浴巾')]
  const choosing = towel.chooseAddress()
  const [home, office] = server.world.addresses.of('1001')
  nav.back(office)
  await choosing
  expect([mug.delivery.value!.id, towel.delivery.value!.id]).toEqual([home!.id, office!.id])
  expect([mug, towel].map(({ productDetails }) => productDetails!.name)).toEqual([
    '手作粗陶马克杯',
    '加厚纯棉浴巾',
  ])
})

it('asks a guest to sign in for address and poster, and then knows the default address', async () => {
  await session.signOut()
  const mug = await openProduct('手作粗陶马克杯')
  for (const act of [() => mug.chooseAddress(), () => mug.showPoster()]) {
    void act()
    await vi.waitUntil(() => nav.top!.name === '/login')
    nav.back()
    await vi.waitUntil(() => nav.top!.name === '/product')
  }
  await signIn()
  await vi.waitUntil(() => mug.delivery.value)
  expect(mug.delivery.value!.isDefault).toBe(true)
})

it('leaves it to the page to say that it failed, and knows the address as soon as the network is back', async () => {
  const restore = server.switches.fail('/api/app')
  const asking = vi.spyOn(Apis, 'userAddressDefault')
  const { id } = productOf('手作粗陶马克杯')
  const mug = await openPage(ProductDetailsController, '/product', { id })
  await vi.waitUntil(() => mug.record.failure && asking.mock.settledResults[0]?.type === 'rejected')
  expect([mug.delivery.value, feedback.shown]).toEqual([null, null])
  restore()
  retries.tell()
  await vi.waitUntil(() => mug.delivery.value && mug.productDetails)
})

it('shows nobody the address of whoever was signed in before', async () => {
  const mug = await openProduct('手作粗陶马克杯')
  await session.signOut()
  expect(mug.delivery.value).toBeNull()
})
