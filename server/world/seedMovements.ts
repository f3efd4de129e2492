import type { Order } from './mall/Orders'
import { total } from './mall/Quote'
import type { World } from './World'

const DAY_MS = 86400_000

interface Past {
  kind: 'balance' | 'points'
  time: number
  title: string
  amount: number
  orderNo?: string
}

/** What has moved on 小明's balance and points until today: gifts, and what orders took and gave. */
export function seedMovements({ members, mall, clock }: World) {
  const ming = '1001'
  // [days ago, what for, fen or points]
  const gifts = (kind: Past['kind'], all: [number, string, number][]) =>
    all.map(([days, title, amount]): Past => ({ kind, time: clock.now() - days * DAY_MS, title, amount }))
  const past = [
    ...mall.orders.of(ming).flatMap(movedBy),
    ...gifts('balance', [
      [88, '新人奖励', 2000],
      [76, '邀请好友奖励', 5000],
      [59, '活动奖励', 8800],
      [29, '活动奖励', 660],
      [2, '活动奖励', 880],
    ]),
    ...gifts('points', [
      [90, '注册赠送', 100],
      [24, '每日签到', 5],
      [23, '每日签到', 5],
      [18, '兑换优惠券', -80],
      [6, '评价商品', 10.5],
      [1, '每日签到', 5],
      [0.5, '周年庆礼包', 4800],
    ]),
  ]
  for (const { kind, time, title, amount, orderNo = '' } of past.sort((a, b) => a.time - b.time)) {
    const movement = { amount, title, bizType: orderNo ? 'ORDER' : 'GIFT', orderNo }
    members[kind].add(ming, movement).createTime = time
  }
}

/** The movements of balance and points that an order has caused. */
function movedBy({ orderNo, lines, payFen, channel, payTime, doneTime, reward }: Order): Past[] {
  const moved: Past[] = []
  const add = (kind: Past['kind'], time: number, title: string, amount: number) =>
    moved.push({ kind, time, title, amount, orderNo })
  if (payTime && channel === 'BALANCE_PAY') add('balance', payTime, '余额支付', -payFen)
  const refunded = lines.filter(({ isRefunded }) => isRefunded)
  if (refunded.length) add('balance', (doneTime ?? payTime!) + DAY_MS, '订单退款', total(refunded, 'payFen'))
  if (doneTime && reward) add('points', doneTime, '购物赠送', reward)
  return moved
}
