import type { OrderState } from '@/api/records/order/OrderState'
import { Owned } from '../Owned'
import { Refusal } from '../Refusal'
import type { World } from '../World'
import { type Group, overQuota, type PricedLine, soldOutLine, total } from './Quote'

interface OrderAddress {
  name: string
  mobile: string
  /** Province, city and district. */
  region: string
  address: string
  addressId: string
}

export interface OrderLine extends PricedLine {
  id: string
  /** True after the line was refunded. */
  isRefunded?: boolean
}

export interface Order extends Omit<Group, 'lines'> {
  id: string
  userId: string
  createTime: number
  orderNo: string
  lines: OrderLine[]
  address: OrderAddress
  status: OrderState
  /** The status that the order had before a refund or a return began. */
  originalStatus?: OrderState
  /** What the buyer pays, with postage. */
  payFen: number
  channel?: string
  payTime?: number
  sentTime?: number
  /** When the buyer had the goods. */
  doneTime?: number
  /** When the present status ends by itself: unpaid orders close, sent ones count as received. */
  expireTime?: number
  /** Somebody asked to send it soon. */
  reminded?: boolean
  /** The points that the buyer has got for it. */
  reward?: number
  review?: Review
}

/** What the buyer said about an order. */
interface Review {
  /** From 1 to 5 stars. */
  goodsRate: number
  shopRate: number
  skuId: string
  comment: string
  pictures: string[]
}

interface Draft extends Group {
  userId: string
  address: OrderAddress
  time: number
}

/** The making of one or several orders that are paid together. */
export interface Trade {
  tradeNo: string
  userId: string
  orders: Order[]
  /** 1 made, 2 failed for the reason in `message`, -1 sold out. */
  result: 1 | 2 | -1
  /** The moment at which the orders are ready. Until then the buyer is told to wait. */
  readyTime: number
  message: string
  /** The numbers that it was made from: asking again gives the same trade. */
  orderNos: string
}

const MINUTE = 60_000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

const DRAFT_LIFE = 2 * HOUR
const PAY_WITHIN = 30 * MINUTE
const SEND_AFTER = 6 * HOUR
const SEND_WITHIN = 2 * DAY
const SEND_WHEN_REMINDED = MINUTE
const RECEIVE_WITHIN = 10 * DAY
const COMMENT_WITHIN = 15 * DAY

/** Nothing was sent yet in these states: a refund gives back the whole order, with its postage. */
const UNSENT: OrderState[] = ['WAIT_FOR_SEND', 'PARTIAL_DELIVERY']
/**
 * In these states an order goes on with the remaining lines after a part of it was given back: they come, or can be
 * reviewed.
 */
const GOING_ON: OrderState[] = [...UNSENT, 'SHIPPED', 'WAIT_FOR_PICKUP', 'WAIT_FOR_COMMENT']

/** Why nothing can be done with an order, whatever it was: another phone may have been faster. */
export const whyOver: Partial<Record<OrderState, string>> = {
  AFS: '订单正在售后处理中',
  REFUNDED: '订单已退款',
  BUYER_CANCEL_CLOSE: '订单已取消',
  BUYER_PAY_TIMEOUT_CLOSE: '订单超时未付款，已关闭',
  SELLER_CANCEL_CLOSE: '卖家已取消订单',
}

/** Where an order stands apart from refunds and returns that are under way. */
export const standOf = ({ status, originalStatus }: Order) =>
  status === 'AFS' && originalStatus ? originalStatus : status

const keptOf = ({ lines }: Order) => lines.filter(({ isRefunded }) => !isRefunded)

/** One point for each yuan paid for what the buyer has and keeps. */
export const rewardOf = (order: Order) =>
  order.doneTime ? Math.floor(total(keptOf(order), 'payFen') / 100) : 0

export class Orders {
  /** How long the making of an order takes. */
  makingMs = 0
  private readonly all: Owned<Omit<Order, 'id' | 'userId' | 'createTime'>>
  private readonly drafts = new Map<string, Draft>()
  private readonly trades = new Map<string, Trade>()
  /** What becomes of an order when the time of its status is over. */
  private readonly ends: Partial<Record<OrderState, (order: Order) => void>> = {
    WAIT_FOR_PAY: (order) => this.close(order, 'BUYER_PAY_TIMEOUT_CLOSE'),
    PARTIAL_DELIVERY: (order) => this.send(order),
    SHIPPED: (order) => this.received(order),
    WAIT_FOR_PICKUP: (order) => this.received(order),
    EXCHANGE_IN_PROGRESS: (order) => this.received(order),
    WAIT_FOR_COMMENT: (order) => this.enter(order, 'DEFAULT_COMMENT'),
  }

  constructor(private readonly world: World) {
    this.all = new Owned(world)
  }

  of(userId: string): Order[] {
    return this.all.of(userId)
  }

  get(userId: string, id: string): Order {
    return this.all.get(userId, id)
  }

  /** Keeps what was priced under order numbers, for the buyer to confirm. */
  draft(userId: string, groups: Group[], address: OrderAddress): string[] {
    const now = this.world.clock.now()
    this.dropOldDrafts()
    return groups.map((group) => {
      const orderNo = this.newNumber()
      this.drafts.set(orderNo, { ...group, userId, address, time: now })
      return orderNo
    })
  }

  /** Makes the orders of these numbers, once however often it is asked. */
  create(userId: string, orderNos: string[]): Trade {
    const numbers = [...new Set(orderNos)].sort()
    const made = this.tradeOf(userId, numbers)
    if (made) return made
    this.dropOldDrafts()
    const drafts = numbers.map((orderNo) => {
      const draft = this.drafts.get(orderNo)
      if (draft?.userId !== userId) throw new Refusal('订单已失效，请重新下单')
      return { ...draft, orderNo }
    })
    if (!drafts.length) throw new Refusal('请选择需要结算的商品')

    const lines = drafts.flatMap((draft) => draft.lines)
    const refusal = this.whyNot(userId, drafts)
    if (refusal) return this.trade(userId, numbers, [], 2, refusal)
    if (soldOutLine(lines)) return this.trade(userId, numbers, [], -1, '商品已售罄')

    const orders = drafts.map((draft) => this.make(userId, draft))
    for (const orderNo of numbers) this.drafts.delete(orderNo)
    return this.trade(userId, numbers, orders, 1, '')
  }

  /** A trade for orders that are there already and still wait for payment. */
  payAgain(userId: string, orderNos: string[]): Trade {
    const numbers = [...new Set(orderNos)].sort()
    const orders = this.of(userId).filter(({ orderNo }) => numbers.includes(orderNo))
    if (!orders.length || orders.length < numbers.length) throw new Refusal('订单不存在')
    const open = orders.every(({ status }) => status === 'WAIT_FOR_PAY')
    if (!open) return this.trade(userId, numbers, orders, 2, '订单已支付或已关闭')
    return this.tradeOf(userId, numbers) ?? this.trade(userId, numbers, orders, 1, '')
  }

  tradeByNo(userId: string, tradeNo: string): Trade | undefined {
    const trade = this.trades.get(tradeNo)
    return trade?.userId === userId ? trade : undefined
  }

  /** How many pieces this person has bought, closed orders aside. */
  bought(userId: string, goodsId: string): number {
    return this.of(userId)
      .filter(({ status }) => !status.endsWith('_CLOSE'))
      .flatMap(keptOf)
      .filter(({ product }) => product.goods.id === goodsId)
      .reduce((sum, { quantity }) => sum + quantity, 0)
  }

  pay(order: Order, channel: string) {
    this.expect(order, ['WAIT_FOR_PAY'], '订单已支付或已关闭')
    const { clock, members } = this.world
    order.channel = channel
    order.payTime = clock.now()
    for (const { product, sku, quantity } of order.lines) {
      sku.sold += quantity
      product.goods.sold += quantity
      product.goods.soldToday += quantity
    }
    const days = order.lines.reduce(
      (sum, { product, quantity }) => sum + product.goods.seed.membershipDays * quantity,
      0,
    )
    if (days) {
      members.join(order.userId, days)
      this.enter(order, 'COMPLETE')
      return
    }
    this.enter(order, 'WAIT_FOR_SEND', SEND_WITHIN)
  }

  cancel(order: Order) {
    this.expect(order, ['WAIT_FOR_PAY'], '订单已支付或已关闭，不能取消')
    this.close(order, 'BUYER_CANCEL_CLOSE')
  }

  /** The seller hurries: the goods leave a minute later. */
  remind(order: Order) {
    this.expect(order, ['WAIT_FOR_SEND', 'PARTIAL_DELIVERY'], '订单已发货，请留意物流')
    if (order.reminded) throw new Refusal('已经催过了，请耐心等待')
    order.reminded = true
    this.world.clock.after(SEND_WHEN_REMINDED, () => this.send(order))
  }

  receive(order: Order) {
    this.expect(order, ['SHIPPED', 'WAIT_FOR_PICKUP', 'EXCHANGE_IN_PROGRESS'], '订单当前不能确认收货')
    this.received(order)
  }

  comment(order: Order, review: Review) {
    this.expect(order, ['WAIT_FOR_COMMENT'], '订单当前不能评价')
    if (!order.lines.some(({ sku }) => sku.id === review.skuId)) throw new Refusal('请选择需要评价的商品')
    order.review = review
    this.enter(order, 'COMPLETE')
  }

  /** All that is left of an order goes back at once, before anything was sent. */
  refund(order: Order) {
    this.expect(order, ['WAIT_FOR_SEND'], '商品已发出，请申请售后')
    this.giveBack(order, keptOf(order))
    this.enter(order, 'REFUNDED')
  }

  /** The money that comes back for these lines: with the last ones of an order that was never sent its postage, too. */
  refundFen(order: Order, lines: OrderLine[]): number {
    const isCalledOff = UNSENT.includes(standOf(order)) && keptOf(order).every((line) => lines.includes(line))
    return total(lines, 'payFen') + (isCalledOff ? order.postageFen : 0)
  }

  /** Money and points of these lines go back, and with the last of them the coupon. */
  giveBack(order: Order, lines: OrderLine[]) {
    this.payBack(order, this.refundFen(order, lines), total(lines, 'pointsFen'))
    for (const line of lines) {
      line.isRefunded = true
      if (UNSENT.includes(standOf(order))) line.sku.stock += line.quantity
    }
    if (order.coupon && !keptOf(order).length) this.world.mall.coupons.giveBack(order.userId, order.coupon)
    this.giveReward(order)
  }

  changeAddress(order: Order, address: OrderAddress) {
    this.expect(
      order,
      ['WAIT_FOR_PAY', 'SHIPPED', 'PARTIAL_DELIVERY', 'PART_REFUNDED'],
      '订单当前不能修改地址',
    )
    order.address = address
  }

  remove(order: Order) {
    const isOver =
      order.status.endsWith('_CLOSE') || ['REFUNDED', 'COMPLETE', 'DEFAULT_COMMENT'].includes(order.status)
    if (!isOver) throw new Refusal('订单未完成，不能删除')
    this.all.remove(order.userId, order.id)
  }

  /** Puts an order into a status, which ends by itself after `lasting`. */
  enter(order: Order, status: OrderState, lasting?: number) {
    const { clock } = this.world
    order.status = status
    const expireTime = lasting === undefined ? undefined : clock.now() + lasting
    order.expireTime = expireTime
    if (status === 'WAIT_FOR_SEND') clock.after(SEND_AFTER, () => this.send(order))
    const end = this.ends[status]
    if (lasting === undefined || !end) return
    clock.after(lasting, () => {
      // The order may have got more time, or may have left this state and come back.
      if (order.status === status && order.expireTime === expireTime) end(order)
    })
  }

  private payBack(order: Order, fen: number, points: number) {
    const { balance, points: allPoints } = this.world.members
    const movement = { title: '订单退款', bizType: 'REFUND', orderNo: order.orderNo }
    if (fen) balance.add(order.userId, { ...movement, amount: fen })
    if (points) allPoints.add(order.userId, { ...movement, amount: points })
  }

  /** A refund or return stops the order where it stands. */
  halt(order: Order) {
    order.originalStatus ??= order.status
    order.status = 'AFS'
  }

  /** No refund or return is under way any more: the order goes on with what is left of it, its deadline as before. */
  goOn(order: Order) {
    const { expireTime, lines } = order
    const stand = standOf(order)
    const kept = keptOf(order)
    if (!kept.length) return this.enter(order, 'REFUNDED')
    if (kept.length < lines.length && !GOING_ON.includes(stand)) return this.enter(order, 'PART_REFUNDED')
    order.originalStatus = undefined
    this.enter(order, stand, expireTime && Math.max(0, expireTime - this.world.clock.now()))
  }

  send(order: Order) {
    if (order.status !== 'WAIT_FOR_SEND' && order.status !== 'PARTIAL_DELIVERY') return
    order.sentTime = this.world.clock.now()
    this.enter(order, 'SHIPPED', RECEIVE_WITHIN)
  }

  private received(order: Order) {
    order.doneTime = this.world.clock.now()
    this.enter(order, 'WAIT_FOR_COMMENT', COMMENT_WITHIN)
    this.giveReward(order)
  }

  /** What the buyer gives back takes its points along, also where they have been spent. */
  private giveReward(order: Order) {
    const { reward = 0, userId, orderNo } = order
    const amount = rewardOf(order) - reward
    order.reward = reward + amount
    const title = amount > 0 ? '购物赠送' : '退货扣回'
    if (amount) this.world.members.points.add(userId, { amount, title, bizType: 'ORDER', orderNo })
  }

  /** What was set aside for an order that nobody has paid goes back. */
  private close(order: Order, status: OrderState) {
    for (const { sku, quantity } of order.lines) sku.stock += quantity
    if (order.coupon) this.world.mall.coupons.giveBack(order.userId, order.coupon)
    this.payBack(order, 0, total(order.lines, 'pointsFen'))
    this.enter(order, status)
  }

  /** What has changed since the price was made. */
  private whyNot(userId: string, drafts: Draft[]): string | undefined {
    const { clock, mall, members } = this.world
    if (drafts.some(({ venue }) => !venue.isOpen(clock.now()))) return '会场已结束，请选择其它商品'
    // Two prices made with the same coupon can't be ordered together either.
    const coupons = drafts.flatMap(({ coupon }) => coupon ?? [])
    const isUsable = coupons.every((coupon) => mall.coupons.isUsable(userId, coupon))
    if (!isUsable || new Set(coupons).size < coupons.length) return '优惠券已失效，请重新下单'
    const lines = drafts.flatMap((draft) => draft.lines)
    if (total(lines, 'pointsFen') > members.spendablePoints(userId)) return '积分不足，请重新下单'
    return overQuota(lines, (goodsId) => this.bought(userId, goodsId))
  }

  private dropOldDrafts() {
    const now = this.world.clock.now()
    for (const [orderNo, { time }] of this.drafts) if (now - time > DRAFT_LIFE) this.drafts.delete(orderNo)
  }

  private make(userId: string, { time, ...draft }: Draft & { orderNo: string }): Order {
    const { mall, members } = this.world
    for (const { sku, quantity } of draft.lines) sku.stock -= quantity
    if (draft.coupon) mall.coupons.use(userId, draft.coupon)
    const points = total(draft.lines, 'pointsFen')
    if (points) {
      const movement = { amount: -points, title: '购物抵扣', bizType: 'ORDER', orderNo: draft.orderNo }
      members.points.add(userId, movement)
    }
    const order = this.all.add(userId, {
      ...draft,
      lines: draft.lines.map((line) => ({ ...line, id: this.world.newId() })),
      payFen: total(draft.lines, 'payFen') + draft.postageFen,
      status: 'WAIT_FOR_PAY',
    })
    this.enter(order, 'WAIT_FOR_PAY', PAY_WITHIN)
    return order
  }

  private trade(
    userId: string,
    orderNos: string[],
    orders: Order[],
    result: Trade['result'],
    message: string,
  ): Trade {
    const trade = {
      readyTime: this.world.clock.now() + this.makingMs,
      tradeNo: `T${this.newNumber()}`,
      userId,
      orderNos: orderNos.join(),
      orders,
      result,
      message,
    }
    this.trades.set(trade.tradeNo, trade)
    return trade
  }

  private tradeOf(userId: string, orderNos: string[]): Trade | undefined {
    return [...this.trades.values()].find(
      (trade) => trade.userId === userId && trade.result === 1 && trade.orderNos === orderNos.join(),
    )
  }

  private expect(order: Order, statuses: OrderState[], refusal: string) {
    if (!statuses.includes(order.status)) throw new Refusal(whyOver[order.status] ?? refusal)
  }

  /** No number is given out again after a restart: phones remember those of their paid orders. */
  private newNumber(): string {
    const moment = new Date(this.world.clock.now()).toISOString().replaceAll(/\D/g, '')
    return `${moment}${this.world.newId().slice(-4)}`
  }
}
