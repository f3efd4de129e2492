import { expect, it, vi } from 'vitest'
import type * as z from 'zod/mini'
import { HomeContent } from './home/HomeContent'
import { ListedVenue } from './home/ListedVenue'
import { VenueDetails } from './home/VenueDetails'
import { AfterSalesCase } from './order/AfterSalesCase'
import { ListedOrder } from './order/ListedOrder'
import { OrderDetail } from './order/OrderDetail'
import { PricedOrder } from './order/PricedOrder'
import { KeptCart } from './shop/KeptCart'
import { ListedProduct } from './shop/ListedProduct'
import { PricedCart } from './shop/PricedCart'
import { ProductChoice } from './shop/ProductChoice'
import { ProductDetails } from './shop/ProductDetails'
import { SalesRanking } from './shop/SalesRanking'
import { OwnedCoupons } from './user/OwnedCoupons'
import { UserAddress } from './user/UserAddress'

const pricing = {
  productPrice: 99,
  totalPostage: 0,
  activityPrice: 0,
  couponPrice: 10,
  memberPrice: 0,
  totalPrice: 89,
  disabledPay: false,
  couponIdList: [7],
  orderList: [{ orderNo: 'A1', orderItemList: [{ productId: 5001, quantity: 2, salesPrice: 49.5 }] }],
}
const order = { id: 1024, status: 'SHIPPED', payAmount: 12, itemList: [{ name: '茶', afs: { id: '9' } }] }

it.each<[string, z.ZodMiniType<unknown>, object]>([
  ['address', UserAddress, {}],
  ['coupons', OwnedCoupons, { couponList: [{ id: 1, preferentialAmount: '12.50', gmtStart: 5 }] }],
  ['product', ProductDetails, { skuStockList: [{ specs: [{ key: '颜色' }] }] }],
  ['listed product', ListedProduct, { id: 1, albumPics: ['a'], memberPrice: '9.9' }],
  ['purchase', ProductChoice, { perLimit: 0, skuList: [{ name: '颜色', list: ['红'] }] }],
  ['ranking', SalesRanking, { products: [{ productId: 3 }] }],
  ['device cart', KeptCart, {}],
  ['priced cart', PricedCart, { exhibitionParkProductList: [{ productList: [{ selected: true }] }] }],
  ['priced order', PricedOrder, pricing],
  ['listed order', ListedOrder, order],
  ['order', OrderDetail, { ...order, originalStatus: null, payTime: '2026-03-05 09:30:00' }],
  ['case', AfterSalesCase, { afsOrderItems: [{ id: 3 }] }],
  ['home page', HomeContent, { category: { recommendList: [{ data: [{ sale: 3 }] }] } }],
  ['venue', VenueDetails, { brandInfo: { logos: ['a'] } }],
])('reads a %s with the least that it must have, and the same from its own JSON', (_, schema, answer) => {
  const record = schema.parse(answer)
  expect(schema.parse(JSON.parse(JSON.stringify(record)))).toEqual(record)
})

it.each<[string, z.ZodMiniType<unknown>, object]>([
  ['a cart whose price is no number', PricedCart, { totalPrice: '免费' }],
  ['a priced order without a sum', PricedOrder, { ...pricing, totalPrice: undefined }],
  [
    'a priced order with a broken line',
    PricedOrder,
    { ...pricing, orderList: [{ orderItemList: [{ quantity: '多' }] }] },
  ],
  ['an order in an unknown state', ListedOrder, { ...order, status: '102' }],
])('refuses %s', (_, schema, answer) => expect(schema.safeParse(answer).success).toBe(false))

it('takes only a plain yes for an order that costs no money', () => {
  expect(PricedOrder.parse({ ...pricing, zeroPayable: 'true' })).toMatchObject({ zeroPayable: false })
})

it('takes what can’t be read of the points for none', () => {
  const points = { maxUseIntegral: '', availableIntegral: '—', useIntegration: {} }
  expect(PricedOrder.parse({ ...pricing, ...points })).toMatchObject({ maxUseIntegral: 0, totalPrice: 89 })
})

it('takes a case without an id for none', () => {
  const itemList = [{ afs: {} }, { afs: { id: '' } }, { afs: { id: '9' } }]
  expect(OrderDetail.parse({ itemList }).itemList.map(({ afs }) => afs?.id)).toEqual([
    undefined,
    undefined,
    '9',
  ])
})

it('finds the lines of a case under either name', () => {
  expect(AfterSalesCase.parse({ afsOrderItems: [{ id: 3 }] }).itemList).toHaveLength(1)
  expect(
    AfterSalesCase.parse({ itemList: [{ id: 1 }, { id: 2 }], afsOrderItems: [{ id: 3 }] }).itemList,
  ).toHaveLength(2)
})

it('keeps the home page when its invitation or a banner is broken', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const page = { banners: ['春茶', { title: '春茶' }], speakConfig: '{broken' }
  expect(HomeContent.parse(page)).toMatchObject({ banners: [{ title: '春茶' }], speakConfig: null })
  expect(HomeContent.parse({ speakConfig: '{"groupID":7}' }).speakConfig).toMatchObject({
    groupID: '7',
  })
  expect(ListedVenue.parse({ products: [{ memberPrice: 5 }] }).products).toMatchObject([{ memberPrice: 5 }])
  warn.mockRestore()
})
