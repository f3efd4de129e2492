import { openPage } from '@tests/openPage'
import { server } from '@tests/server'
import { signIn } from '@tests/signIn'
import { beforeEach, expect, it, vi } from 'vitest'
import { Apis } from '@/api/Apis'
import { Cart } from '@/core/cart/Cart'
import { LoginSession } from '@/core/session/LoginSession'
import { feedback } from '@/design/overlay/feedback'
import { connectivity } from '@/platform/connectivity/connectivity'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav, type RouteArgs } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { CartController } from './CartController'

const PRICES = '/api/app/mall/order/initCart'
const session = find(LoginSession)
let deviceCart: Cart

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await signIn()
  deviceCart = find(Cart)
})

const productOf = (name: string, venueId?: string) =>
  server.world.mall.catalogue.products.find(
    ({ goods, venue }) => goods.seed.name === name && venue.seed.id === (venueId ?? venue.seed.id),
  )!

/** Opens the page of a cart with these products, each as [name, quantity, ticked, venue]. */
async function openCart(...goods: [name: string, quantity?: number, selected?: boolean, venueId?: string][]) {
  const lines = goods.map(([name, quantity = 1, selected = true, venueId]) => {
    const product = productOf(name, venueId)
    return {
      exhibitionId: product.venue.id,
      productId: product.id,
      productSkuId: product.goods.skus[0]!.id,
      name,
      image: '',
      quantity,
      selected,
    }
  })
  for (const line of lines) await deviceCart.add(line)
  const cart = await openPage(CartController, '/shopping_cart')
  await priced(cart)
  return cart
}
const priced = (cart: CartController) => vi.waitUntil(() => cart.state === 'priced')

const shown = (cart: CartController) =>
  cart.venues.map(({ group, rows }) => [
    group.name,
    ...rows.map(({ item, line }) => `${item.name}×${line.quantity}`),
  ])

it('prices by venue what is ticked, and counts it', async () => {
  const cart = await openCart(
    ['每日坚果混合装'],
    ['260克重磅纯棉圆领T恤', 2, false],
    ['每日坚果混合装', 2, true, '1017'],
    ['茉莉银毫', 1, true, '1021'],
  )
  expect(shown(cart)).toEqual([
    ['谷小满·零食任选', '每日坚果混合装×1'],
    ['棉日和·基础款焕新', '260克重磅纯棉圆领T恤×2'],
    ['年中囤货节', '每日坚果混合装×2'],
  ])
  expect(cart.pricedCart!.invalidProductList.map(({ name }) => name)).toEqual(['茉莉银毫'])
  expect([cart.selectedCount, cart.isAllSelected, cart.pricedCart!.productPrice]).toEqual([2, false, 239.7])

  await cart.toggleAll()
  await priced(cart)
  expect([cart.selectedCount, cart.isAllSelected, cart.pricedCart!.productPrice]).toEqual([3, true, 417.7])
  await cart.toggleVenue(cart.venues[0]!)
  await priced(cart)
  await cart.toggleLine(cart.venues[2]!.rows[0]!)
  await priced(cart)
  expect([cart.selectedCount, cart.pricedCart!.productPrice]).toEqual([1, 178])
})

it('changes and removes the line of one venue only, within stock', async () => {
  const cart = await openCart(['每日坚果混合装'], ['每日坚果混合装', 1, true, '1017'])
  const [first, second] = cart.venues.map(({ rows }) => rows[0]!)
  // The second tap comes before the server has answered the first.
  await Promise.all([cart.changeQuantity(second!), cart.changeQuantity(second!)])
  expect(shown(cart).map(([, line]) => line)).toEqual(['每日坚果混合装×1', '每日坚果混合装×3'])
  await cart.changeQuantity(first!, false)
  await priced(cart)
  expect(feedback.shown?.text).toBe('商品数量不能小于1')

  productOf('每日坚果混合装').goods.skus[0]!.stock = 3
  await cart.loadPrices()
  await cart.changeQuantity(cart.venues[1]!.rows[0]!)
  await priced(cart)
  expect(feedback.shown?.text).toBe('商品库存不足')

  const removing = cart.removeLine(cart.venues[0]!.rows[0]!)
  expect(shown(cart)).toEqual([['年中囤货节', '每日坚果混合装×3']])
  await removing
  await priced(cart)
  expect([cart.selectedCount, cart.pricedCart!.productPrice]).toEqual([1, 239.7])
})

it('clears what can’t be bought, and leaves another SKU of the same product', async () => {
  const cart = await openCart(['手作粗陶马克杯'])
  const [line] = deviceCart.lines
  const [gone, other] = productOf('手作粗陶马克杯').goods.skus
  await deviceCart.add({ ...line!, productSkuId: other!.id })
  gone!.stock = 0
  await cart.loadPrices()
  await cart.removeInvalid()
  await priced(cart)
  expect(deviceCart.lines.map(({ productSkuId }) => productSkuId)).toEqual([other!.id])
  expect(cart.pricedCart!.invalidProductList).toEqual([])
})

it('clears what can’t be bought though the server names no venue for it', async () => {
  const cart = await openCart(['每日坚果混合装', 1, true, '1017'], ['茉莉银毫', 1, true, '1021'])
  server.switches.change(PRICES, (data) => {
    const { invalidProductList, ...rest } = data as { invalidProductList: object[] }
    return {
      ...rest,
      invalidProductList: invalidProductList.map((item) => ({ ...item, exhibitionId: null })),
    }
  })
  await cart.loadPrices()
  await cart.removeInvalid()
  expect(deviceCart.lines.map(({ name }) => name)).toEqual(['每日坚果混合装'])
})

it('shows the newest prices, whatever arrives last, and says when they are unknown', async () => {
  const cart = await openCart(['手作粗陶马克杯'])
  const [row] = cart.venues[0]!.rows
  const release = server.switches.hold(PRICES)
  const late = cart.changeQuantity(row!)
  await vi.waitUntil(() => cart.state === 'pricing')
  await new Promise((resolve) => setTimeout(resolve, 50))
  const newest = cart.changeQuantity(row!)
  expect(cart.pricedCart!.productPrice).toBe(49)
  release()
  await Promise.all([late, newest])
  await priced(cart)
  expect([cart.state, cart.pricedCart!.productPrice]).toEqual(['priced', 147])

  const undo = server.switches.fail(PRICES)
  await cart.changeQuantity(row!)
  await vi.waitUntil(() => cart.state === 'failed')
  await cart.checkOut()
  expect(nav.top!.name).toBe('/shopping_cart')
  undo()
  await cart.checkOut()
  expect(nav.top).toMatchObject({ name: '/order/confirm', args: { orderItemList: [{ quantity: 4 }] } })
})

it('prices the cart as soon as the network is back', async () => {
  const cart = await openCart(['手作粗陶马克杯'])
  connectivity.type = 'none'
  await cart.changeQuantity(cart.venues[0]!.rows[0]!)
  await vi.waitUntil(() => cart.state === 'failed')
  connectivity.type = 'wifi'
  await priced(cart)
  expect(cart.pricedCart!.productPrice).toBe(98)
})

it('prices anew what it shows again', async () => {
  const cart = await openCart(['手作粗陶马克杯'], ['加厚纯棉浴巾'])
  const sellOut = (name: string) => {
    productOf(name).goods.skus[0]!.stock = 0
  }
  const knows = (name: string) =>
    vi.waitUntil(() => cart.pricedCart!.invalidProductList.some((item) => item.name === name))
  await cart.checkOut()
  expect(nav.top!.name).toBe('/order/confirm')
  sellOut('手作粗陶马克杯')
  nav.back()
  await knows('手作粗陶马克杯')

  lifecycle.isInFront = false
  sellOut('加厚纯棉浴巾')
  lifecycle.isInFront = true
  await knows('加厚纯棉浴巾')
})

it('takes to checkout each ticked line once, with its venue’s coupon and the address', async () => {
  const cart = await openCart(
    ['每日坚果混合装', 2],
    ['每日坚果混合装', 3, true, '1017'],
    ['手作粗陶马克杯', 1, false],
  )
  await Promise.all([cart.checkOut(), cart.checkOut()])
  const { args } = nav.top as unknown as { args: object }
  expect(args).toEqual({
    address: expect.objectContaining({ id: server.world.addresses.defaultOf('1001')!.id }),
    couponIds: cart.venues.slice(0, 2).map(({ group }) => group.couponActivity?.id),
    orderItemList: deviceCart.lines.slice(0, 2).map(({ name, image, selected, ...item }) => item),
  })
})

it('sends to the address as the user has left it on another page', async () => {
  const cart = await openCart(['手作粗陶马克杯'])
  const [home, office] = server.world.addresses.of('1001')
  const addressAtCheckout = async () => {
    await cart.checkOut()
    return (nav.top as { args: RouteArgs<'/order/confirm'> }).args.address
  }
  expect(await addressAtCheckout()).toMatchObject({ id: home!.id })
  await Apis.userAddressSetDefault({ id: office!.id })
  const asked = vi.spyOn(Apis, 'userAddressDefault')
  nav.back()
  await vi.waitUntil(() => asked.mock.settledResults.length)
  expect(await addressAtCheckout()).toMatchObject({ id: office!.id })
})

it('does not check out what can’t be bought alone', async () => {
  const cart = await openCart(['手作粗陶马克杯', 1, false], ['茉莉银毫', 1, true, '1021'])
  await cart.checkOut()
  expect([nav.top!.name, feedback.shown?.text]).toEqual(['/shopping_cart', '请选择需要结算的商品'])

  // The last cup is sold while the user looks at the cart.
  const ticking = cart.toggleLine(cart.venues[0]!.rows[0]!)
  productOf('手作粗陶马克杯').goods.skus[0]!.stock = 0
  await Promise.all([ticking, cart.checkOut()])
  expect([nav.top!.name, cart.venues]).toEqual(['/shopping_cart', []])
})

it('belongs to whoever is signed in, also while its page is open', async () => {
  const cart = await openCart(['手作粗陶马克杯', 2])
  await session.signOut()
  expect([cart.isLoggedIn, cart.venues, cart.pricedCart]).toEqual([false, [], null])

  await signIn('1004')
  await vi.waitUntil(() => cart.pricedCart)
  expect(shown(cart)).toEqual([])

  await signIn()
  await vi.waitUntil(() => cart.venues.length)
  expect([shown(cart), cart.selectedCount]).toEqual([[['灶边·好好吃饭', '手作粗陶马克杯×2']], 1])
})
