/*
 * Shows buyers their orders and carries out what they do with them. Reading routes go through
 * `listView` or the fuller `detailView`, which builds on it, and both include the after-sales case
 * of each line. Changing routes find the order under the caller's id and leave the change, with
 * its rules, to `mall.orders`. Tracking comes from `trackOf` and depends on the world's clock.
 */
import * as z from 'zod/mini'
import type { OrderState } from '@/api/records/order/OrderState'
import type { Order, OrderLine } from '../../world/mall/Orders'
import { channels } from '../../world/mall/Payments'
import { carriers, trackOf, waybillOf } from '../../world/mall/parcels'
import { total } from '../../world/mall/Quote'
import type { World } from '../../world/World'
import { writeTime } from '../../world/writeTime'
import { id, line, pageOf, paging, text } from '../inputs'
import { nothing, route } from '../route'
import { caseView } from './afterSalesRoutes'
import { goodsPicture, skuText, yuan, zonedTime } from './views'

/**
 * The `Record` type asks for a name for each state, so a new `OrderState` doesn't compile until it
 * has one here. Several states share a text on purpose of display: a finished trade reads the same
 * with or without a comment.
 */
const statusNames: Record<OrderState, string> = {
  WAIT_FOR_PAY: '等待付款',
  WAIT_FOR_SEND: '等待发货',
  SHIPPED: '卖家已发货',
  PARTIAL_DELIVERY: '部分商品已发货',
  WAIT_FOR_PICKUP: '包裹待取',
  WAIT_FOR_COMMENT: '交易成功',
  DEFAULT_COMMENT: '交易成功',
  COMPLETE: '交易成功',
  REFUNDED: '已退款',
  PART_REFUNDED: '部分退款',
  BUYER_PAY_TIMEOUT_CLOSE: '超时未付款，订单已关闭',
  BUYER_CANCEL_CLOSE: '您取消了订单',
  SELLER_CANCEL_CLOSE: '卖家取消了订单',
  EXCHANGE_SUCCESS_CLOSE: '换货完成',
  EXCHANGE_CANCEL_CLOSE: '换货已关闭',
  EXCHANGE_IN_PROGRESS: '换货中',
  AFS: '售后处理中',
}

/** The tabs of the order list; 0 shows all. */
const tabs: OrderState[][] = [
  [],
  ['WAIT_FOR_PAY'],
  ['WAIT_FOR_SEND', 'PARTIAL_DELIVERY'],
  ['SHIPPED', 'WAIT_FOR_PICKUP', 'EXCHANGE_IN_PROGRESS'],
  ['WAIT_FOR_COMMENT'],
]

/**
 * `afs` holds the full view of the line's after-sales case, or null without one. A product that
 * brings membership days is sent as type 2, others as type 1.
 */
const lineView = (order: Order, line: OrderLine, world: World) => {
  const afs = world.mall.afterSales.ofLine(order, line)
  return {
    id: BigInt(line.id),
    orderId: BigInt(order.id),
    orderNo: order.orderNo,
    productId: BigInt(line.product.id),
    productSkuId: BigInt(line.sku.id),
    exhibitionId: BigInt(line.product.venue.id),
    productType: line.product.goods.seed.membershipDays ? 2 : 1,
    image: goodsPicture(line.product, line.sku),
    name: line.product.goods.seed.name,
    specs: skuText(line.sku),
    quantity: line.quantity,
    salesPrice: yuan(line.sku.priceFen),
    realAmount: yuan(line.payFen),
    afs: afs ? caseView(afs, world) : null,
  }
}

/**
 * `detailView` spreads this too, so a field added here appears in both the list and the details.
 */
const listView = (order: Order, world: World) => ({
  id: BigInt(order.id),
  orderNo: order.orderNo,
  status: order.status,
  payAmount: yuan(order.payFen),
  freightAmount: yuan(order.postageFen),
  expireTime: zonedTime(order.expireTime),
  openEvaluate: order.status === 'WAIT_FOR_COMMENT',
  itemList: order.lines.map((line) => lineView(order, line, world)),
})

/**
 * The delivery's `createTime` is the time of sending, not that of the order.
 */
const deliveryView = ({ address, sentTime }: Order) => ({
  ...address,
  createTime: zonedTime(sentTime),
})

function detailView(order: Order, world: World) {
  // Takes the first entry as the latest, so `trackOf` has to list the newest first. Without
  // entries `latest` is undefined, and the texts below become empty.
  const [latest] = trackOf(order, world.clock.now())
  // One ordinary product is enough to make the order a 'MALL' one. The coupon amount also contains
  // the activity reduction: 500 fen by coupon and 300 by activity show as 800 fen in yuan. An
  // order that is paid but has no known channel counts as paid with points; an unpaid one gets no
  // payment name.
  return {
    ...listView(order, world),
    type: order.lines.every(({ product }) => product.goods.seed.membershipDays) ? 'MEMBER_PRIVILEGE' : 'MALL',
    originalStatus: order.originalStatus ?? order.status,
    statusName: statusNames[order.status],
    totalAmount: yuan(total(order.lines, 'goodsFen')),
    couponAmount: yuan(total(order.lines, 'couponFen') + total(order.lines, 'activityFen')),
    memberAmount: yuan(total(order.lines, 'memberFen')),
    integration: yuan(total(order.lines, 'pointsFen')),
    payTypeName: channels.find(({ id }) => id === order.channel)?.name ?? (order.payTime ? '灵气抵扣' : ''),
    createTime: zonedTime(order.createTime),
    payTime: zonedTime(order.payTime),
    delivery: deliveryView(order),
    queryTrackData: { status: latest?.status ?? '', context: latest?.context ?? '' },
  }
}

const idInput = z.object({ id })
/**
 * The range of both ratings, for the product and for the shop: whole stars from 1 to 5.
 */
const stars = z.int().check(z.gte(1), z.lte(5))
const orderIdInput = z.object({ orderId: id })

/** One thing that a buyer does with an order. */
const action = (address: `GET /${string}`, run: (world: World, order: Order) => void) =>
  route(address, idInput, ({ user, input, world }) => {
    // What `run` returns is dropped and the client gets true, so an action that can't be done must
    // throw.
    run(world, world.mall.orders.get(user.id, input.id))
    return true
  })

export const orderRoutes = [
  route(
    'GET /app/order/info/page',
    z.object({
      ...paging,
      orderStatus: z._default(z.coerce.number().check(z.int(), z.gte(0), z.lte(4)), 0),
      name: text,
    }),
    ({ user, input, world }) => {
      // The schema keeps `orderStatus` between 0 and 4, which fits the five entries of `tabs`. A
      // new tab needs a higher limit there as well.
      const statuses = tabs[input.orderStatus]!
      // An empty word is contained in any text, so a search left blank filters nothing out.
      const word = input.name.trim().toLowerCase()
      // An order is found if its number or the name of at least one of its products contains the
      // word. The empty list of tab 0 lets each status through.
      const found = world.mall.orders
        .of(user.id)
        .filter(({ status }) => !statuses.length || statuses.includes(status))
        .filter(({ orderNo, lines }) =>
          [orderNo, ...lines.map(({ product }) => product.goods.seed.name.toLowerCase())].some((one) =>
            one.includes(word),
          ),
        )
      return pageOf(
        found.map((order) => listView(order, world)),
        input,
      )
    },
  ),

  route('GET /app/order/info/details', idInput, ({ user, input, world }) =>
    detailView(world.mall.orders.get(user.id, input.id), world),
  ),

  action('GET /app/order/info/cancel', ({ mall }, order) => mall.orders.cancel(order)),
  action('GET /app/order/info/delete', ({ mall }, order) => mall.orders.remove(order)),
  action('GET /app/order/info/receipt', ({ mall }, order) => mall.orders.receive(order)),
  action('GET /app/order/info/promptDelivery', ({ mall }, order) => mall.orders.remind(order)),

  route(
    'POST /app/order/info/updateDeliveryAddress',
    z.object({
      orderId: id,
      name: line.check(z.minLength(1)),
      mobile: z.string().check(z.length(11)),
      region: line.check(z.minLength(1)),
      address: line.check(z.minLength(1)),
    }),
    ({ user, input: { orderId, region, ...given }, world }) => {
      // The form sends no `addressId`, so the order's present one is carried over. Commas in the
      // region become spaces, the form that the checkout writes: '浙江省,金华市,义乌市' is kept as '浙江省 金华市
      // 义乌市'.
      const order = world.mall.orders.get(user.id, orderId)
      const { addressId } = order.address
      world.mall.orders.changeAddress(order, { ...given, region: region.replaceAll(',', ' '), addressId })
    },
  ),

  route('GET /app/order/info/deliveryAddress', orderIdInput, ({ user, input, world }) =>
    deliveryView(world.mall.orders.get(user.id, input.orderId)),
  ),

  route('GET /app/order/info/waybillTrack', orderIdInput, ({ user, input, world }) => {
    const order = world.mall.orders.get(user.id, input.orderId)
    // May be undefined; number and carrier are then sent as empty texts instead of being left out.
    const waybill = waybillOf(order)
    return {
      message: 'ok',
      nu: waybill?.number ?? '',
      com: waybill?.carrier.value ?? '',
      data: trackOf(order, world.clock.now()).map(({ time, ...point }) => ({
        ...point,
        time: writeTime(time),
        ftime: writeTime(time),
      })),
    }
  }),

  route('GET /app/mall/info/logisticsCompanyEnums', nothing, () => carriers),

  route(
    'POST /app/order/info/evaluate',
    z.object({
      orderId: id,
      productEvaluateList: z
        .array(z.object({ rate: stars, productSkuId: id, comment: text, picture: text }))
        .check(z.length(1)),
      shopRate: stars,
    }),
    ({ user, input: { orderId, productEvaluateList, shopRate }, world: { mall } }) => {
      // The schema demands exactly one evaluation, which is why the first can be read without a
      // test.
      const { rate, productSkuId, comment, picture } = productEvaluateList[0]!
      // The pictures come as one text joined by commas. Splitting an empty text gives one empty
      // part, and `filter(Boolean)` removes it, so no pictures means an empty list; 'a,,b' gives
      // two.
      const pictures = picture.split(',').filter(Boolean)
      const review = { goodsRate: rate, shopRate, skuId: productSkuId, comment, pictures }
      mall.orders.comment(mall.orders.get(user.id, orderId), review)
    },
  ),
]
