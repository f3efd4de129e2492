/*
 * Fills the mall with coupons, past orders and two after-sales cases for one user. Coupons come
 * first, then each entry of `past` is quoted, drafted and created like a real order, after which
 * its times and status are overwritten to look as old as the entry says. The after-sales cases
 * come last because they search for the finished orders. The user's default address and the
 * catalogue must exist before `seedMall` is called.
 */
import type { OrderState } from '@/api/records/order/OrderState'
import type { World } from '../World'
import { rewardOf } from './Orders'
import { quote } from './Quote'

const HOUR = 3600_000
const DAY = 24 * HOUR

/**
 * One entry describes one purchase. The keys of `goods` must equal product names in the catalogue,
 * and each product's first SKU is taken.
 */
interface Past {
  status: OrderState
  /** The goods, each with how many pieces. */
  goods: Record<string, number>
  /** How many hours ago the order was made. */
  hoursAgo: number
  /**
   * Decides only which channel a paid order shows; the loop below calls no payment for it.
   */
  fromBalance?: boolean
  /** In how many hours the status ends by itself. Below 0 that time is over, and the status has stayed. */
  hoursLeft?: number
}

/** 小明's orders, the oldest first: one in each state, and those that differ by their deadline. */
const past: Past[] = [
  { status: 'EXCHANGE_CANCEL_CLOSE', goods: { 一脚蹬针织懒人鞋: 1 }, hoursAgo: 90 * 24 },
  { status: 'EXCHANGE_SUCCESS_CLOSE', goods: { 真皮小白鞋: 1 }, hoursAgo: 80 * 24 },
  { status: 'COMPLETE', goods: { 会员年卡: 1 }, hoursAgo: 70 * 24 },
  { status: 'SELLER_CANCEL_CLOSE', goods: { 古树普洱熟茶: 1 }, hoursAgo: 62 * 24 },
  {
    status: 'COMPLETE',
    goods: { 手作粗陶马克杯: 2, 大豆蜡香薰蜡烛: 1 },
    hoursAgo: 55 * 24,
    fromBalance: true,
  },
  { status: 'DEFAULT_COMMENT', goods: { 加厚纯棉浴巾: 3 }, hoursAgo: 48 * 24 },
  { status: 'PART_REFUNDED', goods: { 黄油曲奇铁盒: 1, 冻干草莓牛轧糖: 2 }, hoursAgo: 40 * 24 },
  { status: 'REFUNDED', goods: { 便携防水蓝牙音箱: 1 }, hoursAgo: 33 * 24 },
  { status: 'BUYER_CANCEL_CLOSE', goods: { 静音无线鼠标: 1 }, hoursAgo: 27 * 24 },
  { status: 'BUYER_PAY_TIMEOUT_CLOSE', goods: { 北欧白蜡木休闲椅: 1 }, hoursAgo: 24 * 24 },
  { status: 'EXCHANGE_IN_PROGRESS', goods: { 云感缓震跑鞋: 1 }, hoursAgo: 16 * 24, hoursLeft: 6 * 24 },
  {
    status: 'WAIT_FOR_COMMENT',
    goods: { 生姜控油洗发水: 1, 牛油果滋养护发素: 1 },
    hoursAgo: 9 * 24,
    hoursLeft: 11 * 24,
  },
  { status: 'COMPLETE', goods: { 复古拍立得相机: 1 }, hoursAgo: 12 * 24 },
  { status: 'COMPLETE', goods: { 经典高帮帆布鞋: 1, 轻量综合训练鞋: 1 }, hoursAgo: 8 * 24 },
  {
    status: 'WAIT_FOR_COMMENT',
    goods: { 意式拼配咖啡豆: 2 },
    hoursAgo: 7 * 24,
    hoursLeft: 13 * 24,
    fromBalance: true,
  },
  { status: 'WAIT_FOR_PICKUP', goods: { 天然苏打矿泉水: 1 }, hoursAgo: 4 * 24, hoursLeft: 6 * 24 },
  {
    status: 'PARTIAL_DELIVERY',
    goods: { '60支长绒棉四件套': 1, 天然乳胶护颈枕: 2 },
    hoursAgo: 60,
    hoursLeft: 12,
  },
  { status: 'WAIT_FOR_SEND', goods: { 小羊毛圆领开衫: 1 }, hoursAgo: 58, hoursLeft: -10 },
  // Its parcel is on its way.
  { status: 'SHIPPED', goods: { 每日坚果混合装: 1, 手工咸蛋黄酥: 2 }, hoursAgo: 20, hoursLeft: 9 * 24 },
  { status: 'WAIT_FOR_SEND', goods: { 珐琅铸铁汤锅: 1 }, hoursAgo: 5, hoursLeft: 43 },
  { status: 'WAIT_FOR_PAY', goods: { 半入耳真无线耳机: 1 }, hoursAgo: 0.2, hoursLeft: 23.8 },
]

/**
 * On their way but not yet received, so these orders get a `sentTime` and no `doneTime`.
 */
const SENT: OrderState[] = ['SHIPPED', 'PARTIAL_DELIVERY', 'WAIT_FOR_PICKUP', 'EXCHANGE_IN_PROGRESS']
/**
 * Orders in these states get no payment time or channel, and therefore no times for sending and
 * receipt either.
 */
const UNPAID: OrderState[] = ['WAIT_FOR_PAY', 'BUYER_PAY_TIMEOUT_CLOSE', 'BUYER_CANCEL_CLOSE']

/** What 小明 has in the shop already: coupons of all kinds, and orders. */
export function seedMall(world: World) {
  const ming = '1001'
  const { mall, addresses, clock } = world
  const now = clock.now()

  // [name, amount and from which sum on in yuan, days that it is still valid]
  const coupons: [string, number, number, number][] = [
    ['新人礼券', 10, 99, 20],
    ['会员月度券', 40, 300, 12],
    ['生日礼券', 15, 128, 45],
    ['周末专享券', 6, 59, -4],
    ['早鸟券', 8, 69, 3],
  ]
  for (const [name, amount, from, days] of coupons) {
    // Days are counted from now, so -4 gives a coupon that ended four days ago. Each is valid for
    // 60 days in all: one with 20 days left began 40 days ago.
    const end = now + days * DAY
    const money = { amountFen: amount * 100, fromFen: from * 100 }
    mall.coupons.add({ id: world.newId(), name, ...money, ownerId: ming, start: end - 60 * DAY, end })
  }
  // Marks one coupon as used, so that the user holds used, expired and valid ones. It has to be
  // valid still to be found among the unused.
  const early = mall.coupons.heldBy(ming).unused.find(({ name }) => name === '早鸟券')
  if (early) mall.coupons.use(ming, early)

  const home = addresses.defaultOf(ming)!
  for (const { status, goods, hoursAgo, hoursLeft, fromBalance } of past) {
    const lines = Object.entries(goods).map(([name, quantity]) => {
      const product = mall.catalogue.products.find((one) => one.goods.seed.name === name)!
      return { product, sku: product.goods.skus[0]!, quantity }
    })
    // Without coupons and points the orders leave the coupons added above untouched.
    const { groups } = quote(world, { userId: ming, lines, useCoupons: false, usePoints: false })
    const numbers = mall.orders.draft(ming, groups, {
      name: home.contact,
      mobile: home.phone,
      region: `${home.province} ${home.city} ${home.district}`,
      address: home.address,
      addressId: home.id,
    })
    // A quote can split the goods into several groups; all orders that come of one entry get the
    // same status and times.
    for (const order of mall.orders.create(ming, numbers).orders) {
      order.createTime = now - hoursAgo * HOUR
      if (!UNPAID.includes(status)) {
        order.payTime = order.createTime + 40_000
        order.channel = fromBalance ? 'BALANCE_PAY' : 'WECHAT_APP'
        // Goods that are all memberships are never sent; a single other product is enough to count
        // as a parcel.
        const isSent =
          !['WAIT_FOR_SEND', 'SELLER_CANCEL_CLOSE', 'REFUNDED'].includes(status) &&
          lines.some(({ product }) => !product.goods.seed.membershipDays)
        if (isSent) order.sentTime = order.payTime + 5 * HOUR
        // Receipt follows 47 hours after sending. Partly refunded orders depend on this time, as
        // their remembered case is dated one day after it.
        if (isSent && !SENT.includes(status)) order.doneTime = order.payTime + 52 * HOUR
      }
      // An undefined `hoursLeft` is passed on as it is, and a negative one becomes 0. For -10 the
      // next line then sets the deadline to ten hours ago, so it has to stay after this call.
      mall.orders.enter(order, status, hoursLeft && Math.max(0, hoursLeft) * HOUR)
      if (hoursLeft && hoursLeft < 0) order.expireTime = now + hoursLeft * HOUR
      if (status === 'REFUNDED' || status === 'SELLER_CANCEL_CLOSE') {
        for (const line of order.lines) line.isRefunded = true
      }
      if (status === 'PART_REFUNDED') {
        mall.afterSales.remember(order, [order.lines[0]!], 'WRONG_CHOICE', order.doneTime! + DAY)
      }
      // Comes after the lines are marked as refunded and the old case is remembered, so that the
      // reward is worked out from the order's final state.
      order.reward = rewardOf(order)
    }
  }

  // The seeded cases stay open long enough for a developer to look at them.
  const answeredAfter = 2 * HOUR
  const askFor = (name: string, type: 'REFUND' | 'RETURN_REFUND', reason: string) => {
    // Looks only at the first line of each order, so the name must be the one written first in its
    // entry. If several orders matched, the first would be taken.
    const order = mall.orders.of(ming).find(({ lines }) => lines[0]!.product.goods.seed.name === name)!
    const application = { type, reason, description: '', images: [] }
    return mall.afterSales.apply(order, [order.lines[0]!.id], application, answeredAfter)
  }
  askFor('复古拍立得相机', 'REFUND', 'DIFFERENT')
  // This case is approved at once, whereas the one before stays open until its answer is due, so
  // both stages can be seen.
  mall.afterSales.approve(askFor('经典高帮帆布鞋', 'RETURN_REFUND', 'WRONG_SIZE'))
}
