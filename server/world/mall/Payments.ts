/*
 * Takes payment for a trade, a set of orders that are paid together. Money comes either straight
 * from the member's balance or through a bill handed to another channel, and both ways begin with
 * the same check of the orders. Settling then marks each order as paid. Bills are kept in memory,
 * and signatures depend on a secret made anew for each instance, so neither outlives it.
 */
import { createHmac, randomBytes, randomUUID, timingSafeEqual } from 'node:crypto'
import { Refusal } from '../Refusal'
import type { World } from '../World'
import type { Trade } from './Orders'

export interface Channel {
  id: string
  name: string
  payTypes: string[]
}

export const channels: Channel[] = [
  { id: 'BALANCE_PAY', name: '余额支付', payTypes: ['BALANCE'] },
  { id: 'WECHAT_APP', name: '微信支付', payTypes: ['APP'] },
  { id: 'ALIPAY_APP', name: '支付宝', payTypes: ['APP'] },
  { id: 'YUN_GOU_PAY', name: '云购微信支付', payTypes: ['APP'] },
  { id: 'LAKALA_PAY', name: '湘翎支付', payTypes: ['COUNTER'] },
]

/** A payment that another company's app or page is to take. */
export interface Bill {
  id: string
  trade: Trade
  channel: string
}

export class Payments {
  private readonly bills = new Map<string, Bill>()
  /** The secret with which this server signs payments, so that nobody else can make them up. */
  private readonly secret = randomBytes(32)

  constructor(private readonly world: World) {}

  amountFen({ orders }: Trade): number {
    return orders.reduce((sum, { payFen }) => sum + payFen, 0)
  }

  /**
   * One waiting order makes the whole trade WAIT. An empty trade counts as CLOSED, and so does a
   * mix of paid and unpaid orders of which none is waiting.
   */
  status({ orders }: Trade): 'PAID' | 'CLOSED' | 'WAIT' {
    if (orders.some(({ status }) => status === 'WAIT_FOR_PAY')) return 'WAIT'
    return orders.length && orders.every(({ payTime }) => payTime) ? 'PAID' : 'CLOSED'
  }

  /** Refuses to pay twice, or for orders that have closed. */
  check(trade: Trade) {
    const status = this.status(trade)
    if (status === 'PAID') throw new Refusal('订单已支付')
    if (status === 'CLOSED') throw new Refusal(trade.message || '订单已关闭')
    // WAIT takes just one waiting order, so a trade with one paid and one waiting order gets this
    // far.
    const isWhole = trade.orders.every((order) => order.status === 'WAIT_FOR_PAY')
    if (!isWhole) throw new Refusal('部分订单已支付或已关闭，请从订单中继续付款')
  }

  settle(trade: Trade, channel: string) {
    this.check(trade)
    for (const order of trade.orders) this.world.mall.orders.pay(order, channel)
  }

  /**
   * The check and the balance test come before the first movement, so a trade refused by them
   * takes no money.
   */
  payFromBalance(trade: Trade) {
    this.check(trade)
    const { members } = this.world
    if (this.amountFen(trade) > members.balanceOf(trade.userId)) throw new Refusal('余额不足')
    for (const { orderNo, payFen } of trade.orders) {
      const movement = { amount: -payFen, title: '余额支付', bizType: 'ORDER', orderNo }
      if (payFen) members.balance.add(trade.userId, movement)
    }
    this.settle(trade, 'BALANCE_PAY')
  }

  bill(trade: Trade, channel: string): Bill {
    this.check(trade)
    const bill = { id: randomUUID().replaceAll('-', ''), trade, channel }
    this.bills.set(bill.id, bill)
    return bill
  }

  billById(id: string): Bill | undefined {
    return this.bills.get(id)
  }

  /**
   * Sorting makes the order of the keys irrelevant: b=2 and a=1 are signed as "a=1&b=2".
   */
  sign(fields: Record<string, string>): string {
    const text = Object.keys(fields)
      .sort()
      .map((key) => `${key}=${fields[key]}`)
      .join('&')
    return createHmac('sha256', this.secret).update(text).digest('hex')
  }

  /**
   * timingSafeEqual throws on unequal lengths, so these are compared first. A missing sign becomes
   * empty and fails there.
   */
  isSigned({ sign = '', ...fields }: Record<string, string>): boolean {
    const expected = Buffer.from(this.sign(fields))
    const given = Buffer.from(sign)
    return given.length === expected.length && timingSafeEqual(given, expected)
  }
}
