/*
 * Takes a buyer from chosen goods to a trade. `initOrder` checks the lines, quotes them and drafts
 * one order per venue group; `create` turns the drafted order numbers into a trade; `createResult`
 * is then asked for the outcome of that trade. A list of the buyer's coupons by state stands
 * beside these steps.
 */
import * as z from 'zod/mini'
import { OrderItem, OrderQuery } from '@/api/records/order/OrderQuery'
import { type Line, overQuota, type PricedLine, quote, soldOutLine, total } from '../../world/mall/Quote'
import { Refusal } from '../../world/Refusal'
import type { World } from '../../world/World'
import { MAX_LINES, pieces } from '../inputs'
import { Answer, route } from '../route'
import { couponView, goodsPicture, skuText, yuan, zonedTime } from './views'

const priceInput = z.extend(OrderQuery, {
  orderItemList: z.array(z.extend(OrderItem, { quantity: pieces })).check(z.maxLength(MAX_LINES)),
})

/**
 * Unlike the cart, which sets such lines apart, the checkout refuses as a whole when a product or
 * SKU is missing.
 */
function readLine(given: OrderItem, { mall, clock }: World): Line {
  const product = mall.catalogue.offer(given.productId, given.exhibitionId)
  const sku = product?.goods.skus.find(({ id }) => id === given.productSkuId)
  if (!product || !sku) throw new Refusal('商品已下架，请选择其它商品')
  // These three statuses stop the checkout. A venue that passes here without being open still gets
  // its order drafted, but marked with `disabledPay`.
  const status = product.venue.status(clock.now())
  if (status === 2 || status === 3 || status === -3) throw new Refusal('商品还未开售')
  return { product, sku, quantity: given.quantity }
}

const lineView = (line: PricedLine) => ({
  productId: BigInt(line.product.id),
  productSkuId: BigInt(line.sku.id),
  exhibitionId: BigInt(line.product.venue.id),
  image: goodsPicture(line.product, line.sku),
  name: line.product.goods.seed.name,
  skus: skuText(line.sku),
  quantity: line.quantity,
  salesPrice: yuan(line.sku.priceFen),
  realAmount: yuan(line.payFen),
})

/**
 * The coupon list picks its state by position with the request's `type`, 0 to 2, so the order here
 * is part of the interface.
 */
const couponStates = ['unused', 'used', 'expired'] as const

export const checkoutRoutes = [
  route('POST /app/mall/order/initOrder', priceInput, ({ user, input, world }) => {
    const { mall, members, addresses, clock } = world
    const lines = input.orderItemList.map((given) => readLine(given, world))
    if (!lines.length) throw new Refusal('请选择需要结算的商品')
    const soldOut = soldOutLine(lines)
    if (soldOut) {
      // The message names the remaining stock only if there is some; at 0 it just says that the
      // stock is short.
      const { product, sku } = soldOut
      throw new Refusal(`「${product.goods.seed.name}」库存不足${sku.stock ? `，仅剩${sku.stock}件` : ''}`)
    }
    // What the user bought earlier counts towards a product's quota, so the callback supplies it
    // for each product id. The result is the text of the refusal, if there is one.
    const refusal = overQuota(lines, (goodsId) => mall.orders.bought(user.id, goodsId))
    if (refusal) throw new Refusal(refusal)
    // The result isn't used: a coupon that can't be applied has to stop the checkout by an
    // exception.
    mall.coupons.check(user.id, input.couponIds)
    // The address is needed before the quote, which takes its province.
    const address = addresses.of(user.id).find(({ id }) => id === input.addressId)
    if (!address) throw new Refusal('收货地址不存在，请重新选择')

    const { groups, maxPointsFen } = quote(world, {
      userId: user.id,
      lines,
      useCoupons: !input.noCoupon,
      usePoints: input.integral,
      province: address.province,
    })
    // Drafts are made only after the checks above have passed, so a refusal there leaves none
    // behind. The numbers come in the order of `groups`, and `orderList` below pairs them by
    // index.
    const orderNos = mall.orders.draft(user.id, groups, {
      name: address.contact,
      mobile: address.phone,
      region: `${address.province} ${address.city} ${address.district}`,
      address: address.address,
      addressId: address.id,
    })

    const priced = groups.flatMap((group) => group.lines)
    // A group without a coupon adds an empty list and so disappears.
    const coupons = groups.flatMap(({ coupon }) => coupon ?? [])
    const pointsFen = total(priced, 'pointsFen')
    const payFen = total(priced, 'payFen')
    const postageFen = groups.reduce((sum, group) => sum + group.postageFen, 0)
    // One venue that isn't open blocks payment for the whole checkout through `includes`, while
    // each order also carries its own mark.
    const isOver = groups.map(({ venue }) => !venue.isOpen(clock.now()))
    // One point is worth one fen, so `pointsFen` serves as amount and as number of points. The
    // last field adds the used points back, to give the same answer whether they are switched on
    // or off. With 1000 fen of goods, no postage and a maximum of 1000, both 0 + 1000 + 0 and 1000
    // + 0 + 0 match; postage of 600 would make it false.
    return {
      productPrice: yuan(total(priced, 'goodsFen')),
      totalPostage: yuan(postageFen),
      activityPrice: yuan(total(priced, 'activityFen')),
      couponPrice: yuan(total(priced, 'couponFen')),
      memberPrice: yuan(total(priced, 'memberFen')),
      totalPrice: yuan(payFen),
      disabledPay: isOver.includes(true),
      couponIdList: coupons.map(({ id }) => BigInt(id)),
      userCouponList: coupons.map(couponView),
      orderList: groups.map((group, index) => ({
        orderNo: orderNos[index]!,
        exhibitionParkName: group.venue.seed.name,
        disabledPay: isOver[index]!,
        orderItemList: group.lines.map(lineView),
      })),
      createTime: zonedTime(clock.now()),
      integralAmount: yuan(pointsFen),
      useIntegration: pointsFen,
      availableIntegral: members.pointsOf(user.id).now,
      maxDeductAmount: yuan(maxPointsFen),
      maxUseIntegral: maxPointsFen,
      zeroPayable: payFen + postageFen === 0,
      zeroPayableIfUseIntegral: payFen + pointsFen + postageFen === maxPointsFen,
    }
  }),

  route(
    'POST /app/order/info/create',
    z.object({ orderNoList: z.array(z.string()), rePay: z.boolean() }),
    ({ user, input, world: { mall } }) => {
      // A method taken off its object loses `this`, hence the `call` with `mall.orders` below.
      const make = input.rePay ? mall.orders.payAgain : mall.orders.create
      return make.call(mall.orders, user.id, input.orderNoList).tradeNo
    },
  ),

  route('GET /app/order/info/createResult', z.object({ tradeNo: z.string() }), ({ user, input, world }) => {
    const trade = world.mall.orders.tradeByNo(user.id, input.tradeNo)
    if (!trade) throw new Refusal('订单不存在')
    // Until the trade is ready, the answer is a plain 0, and the client has to ask again.
    // Afterwards `Answer` carries the trade's own result and message.
    return trade.readyTime > world.clock.now() ? 0 : new Answer(trade.result, trade.message)
  }),

  route(
    'GET /app/mall/coupon/available/list',
    z.object({ type: z._default(z.coerce.number().check(z.int(), z.gte(0), z.lte(2)), 0) }),
    ({ user, input, world }) => {
      // The three counts always come along, whichever state is listed, so the page can label its
      // tabs from one request.
      const held = world.mall.coupons.heldBy(user.id)
      return {
        availableNum: held.unused.length,
        usedNum: held.used.length,
        expiredNum: held.expired.length,
        couponList: held[couponStates[input.type]!].map(couponView),
      }
    },
  ),
]
