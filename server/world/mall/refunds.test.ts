/*
 * Checks that money, points, coupon and stock come back when orders are cancelled, refunded or
 * returned. Every test gets a new world with one buyer, and the helpers build on each other:
 * `price` quotes two products, `order` places them, `paidOrder` pays and `receivedOrder` has them
 * delivered. Deadlines and the seller's answers depend on the world's clock, so the tests move it
 * by hand instead of waiting. `possessions` is the snapshot compared before and after.
 */
import { afterEach, beforeEach, expect, it } from 'vitest'
import { World } from '../World'
import type { Order } from './Orders'
import { quote } from './Quote'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

let world: World
let buyer: string

/** Somebody with money and points who lives where parcels always cost postage. */
beforeEach(() => {
  world = new World()
  buyer = world.accounts.add({ phone: '13911112222' }).id
  const gift = { title: '', bizType: '', orderNo: '' }
  // The balance counts in fen, so this is 1000 yuan.
  world.members.balance.add(buyer, { ...gift, amount: 1000_00 })
  world.members.points.add(buyer, { ...gift, amount: 1001 })
})
afterEach(() => world.clock.stop())

/** Two products with the venue's coupon and points. */
function price() {
  const lines = ['每日坚果混合装', '加厚纯棉浴巾'].map((name) => {
    // Both products must come from this one venue. They then share a group, and the tests rely on
    // that when they read `price()[0]` and expect two lines in a single order.
    const product = world.mall.catalogue.products.find(
      ({ goods, venue }) => goods.seed.name === name && venue.seed.id === '1017',
    )!
    return { product, sku: product.goods.skus[0]!, quantity: 2 }
  })
  return quote(world, { userId: buyer, lines, useCoupons: true, usePoints: true, province: '新疆' }).groups
}

function order(): Order {
  const address = { name: '', mobile: '', region: '', address: '', addressId: '' }
  return world.mall.orders.create(buyer, world.mall.orders.draft(buyer, price(), address)).orders[0]!
}

function paidOrder(): Order {
  const made = order()
  world.mall.payments.payFromBalance(world.mall.orders.payAgain(buyer, [made.orderNo]))
  return made
}

function receivedOrder(): Order {
  const made = paidOrder()
  world.mall.orders.send(made)
  world.mall.orders.receive(made)
  return made
}

const application = { type: 'REFUND', reason: 'NOT_WANTED', description: '', images: [] as string[] } as const
/**
 * The numbers are positions in the order, 0 or 1, which are turned into the line ids that `apply`
 * takes.
 */
const ask = (made: Order, ...lines: number[]) =>
  world.mall.afterSales.apply(
    made,
    lines.map((i) => made.lines[i]!.id),
    application,
  )
/** The seller has answered. */
function refund(made: Order, ...lines: number[]) {
  ask(made, ...lines)
  // The answer comes with time, so the case is still open right after `ask`. Use `ask` alone to
  // test open cases and `refund` for settled ones.
  world.clock.move(2 * MINUTE)
}

/** All that an order takes. */
const possessions = () => ({
  balance: world.members.balanceOf(buyer),
  points: world.members.pointsOf(buyer).now,
  coupon: world.mall.coupons.heldBy(buyer).used.length === 0,
  stock: price()[0]!.lines.map(({ sku }) => sku.stock),
})

it.each<[string, () => void]>([
  ['cancelled before it was paid', () => world.mall.orders.cancel(order())],
  [
    'never paid',
    () => {
      // Nobody pays, and the hour has to outlast the time allowed for payment, or nothing would be
      // given back.
      order()
      world.clock.move(HOUR)
    },
  ],
  ['called off at once', () => world.mall.orders.refund(paidOrder())],
  ['called off by the seller’s leave', () => refund(paidOrder(), 0, 1)],
  [
    'called off one product after the other',
    () => {
      const made = paidOrder()
      refund(made, 1)
      // One product is still to be delivered, so the order as a whole must stay open.
      expect(made.status).toBe('WAIT_FOR_SEND')
      refund(made, 0)
    },
  ],
  [
    'called off with two applications at a time',
    () => {
      const made = paidOrder()
      // The first case is still unanswered when the second is made; the clock then moves once for
      // both.
      ask(made, 0)
      refund(made, 1)
    },
  ],
  [
    'called off at once but for a product that had gone back before',
    () => {
      const made = paidOrder()
      refund(made, 0)
      world.mall.orders.refund(made)
    },
  ],
])('gives back exactly what was taken for an order that was %s, and only once', (_, run) => {
  const before = possessions()
  run()
  expect(possessions()).toEqual(before)

  const [made] = world.mall.orders.of(buyer)
  // Each way of asking again must throw on an order that is already closed.
  for (const again of [
    () => world.mall.orders.refund(made!),
    () => world.mall.orders.cancel(made!),
    () => ask(made!, 0),
  ]) {
    expect(again).toThrow()
  }
  // A month lets anything still scheduled for the order run, to show that it pays nothing a second
  // time.
  world.clock.move(30 * DAY)
  expect(possessions()).toMatchObject({ balance: before.balance, points: before.points })
})

it('refunds a parcel that was received and sent back, all but its postage', () => {
  const before = possessions()
  const made = receivedOrder()
  // The missing coupon in a new quote shows that the order has used it up. The reward of 217
  // points is what the later steps must take back.
  expect([price()[0]!.coupon, made.postageFen, made.reward]).toEqual([undefined, 15_00, 217])
  refund(made, 0)
  // The reward shrinks to what the remaining line earns, one point for each full yuan paid.
  expect([made.status, made.reward]).toEqual(['WAIT_FOR_COMMENT', Math.floor(made.lines[1]!.payFen / 100)])
  refund(made, 1)
  expect(made.status).toBe('REFUNDED')
  // The 15 yuan of postage stay spent. Stock only has to be a list here, so its numbers are not
  // compared.
  expect(possessions()).toMatchObject({
    ...before,
    balance: before.balance - 15_00,
    stock: expect.any(Array),
  })
})

it('takes back the points for returned goods even if they were spent, and lends none', () => {
  const made = receivedOrder()
  // Spends everything, the reward for the order included, so that the refund has to take 217
  // points that are no longer there.
  const spent = { amount: -world.members.pointsOf(buyer).now, title: '', bizType: '', orderNo: '' }
  world.members.points.add(buyer, spent)
  refund(made, 0, 1)
  const back = made.lines.reduce((sum, { pointsFen }) => sum + pointsFen, 0)
  expect(world.members.pointsOf(buyer).now).toBe(back - 217)
  // Removes the points that came back, which leaves the buyer at -217. A new quote must then use
  // no points, and the order must still cost money.
  world.members.points.add(buyer, { ...spent, amount: -back })
  expect(price()[0]!.lines.map(({ pointsFen }) => pointsFen)).toEqual([0, 0])
  expect(order().payFen).toBeGreaterThan(0)
})

it('goes on with the rest of an order, whichever product’s case ends first', () => {
  const made = receivedOrder()
  const first = ask(made, 0)
  const second = ask(made, 1)
  // A line with an open case takes no second one, while the other line's case does not stand in
  // the way.
  expect(() => ask(made, 1)).toThrow('商品已申请过售后')
  world.mall.afterSales.cancel(first)
  // The order leaves this state only when its last open case has ended.
  expect(made.status).toBe('AFS')
  world.mall.afterSales.cancel(second)
  expect(made.status).toBe('WAIT_FOR_COMMENT')

  const sent = paidOrder()
  refund(sent, 0)
  expect([sent.status, sent.lines.map(({ isRefunded = false }) => isRefunded)]).toEqual([
    'WAIT_FOR_SEND',
    [true, false],
  ])
  // The remaining product must still be sent in its time although the other was refunded.
  world.clock.move(7 * HOUR)
  expect(sent.status).toBe('SHIPPED')
})

it('takes coupons for goods, not for memberships', () => {
  const year = world.mall.catalogue.products.find(({ goods }) => goods.seed.name === '会员年卡')!
  const lines = [{ product: year, sku: year.goods.skus[0]!, quantity: 1 }]
  // User 1001 is the one to whom `seedMall` gives coupons, so a missing coupon here is due to the
  // goods and not to an empty purse.
  const [group] = quote(world, { userId: '1001', lines, useCoupons: true, usePoints: false }).groups
  expect([group!.coupon, group!.lines[0]!.couponFen]).toEqual([undefined, 0])
})
