import type { RefundStatus } from '@/api/records/order/AfterSalesCase'
import type { OrderState } from '@/api/records/order/OrderState'
import { Owned } from '../Owned'
import { Refusal } from '../Refusal'
import type { World } from '../World'
import { type Order, type OrderLine, standOf, whyOver } from './Orders'
import { carriers } from './parcels'
import { total } from './Quote'

export const reasons = [
  { value: 'NOT_WANTED', desc: '不想要了' },
  { value: 'WRONG_CHOICE', desc: '拍错了、多拍了' },
  { value: 'WRONG_SIZE', desc: '尺码或颜色不合适' },
  { value: 'DAMAGED', desc: '商品破损' },
  { value: 'DIFFERENT', desc: '与商品描述不符' },
  { value: 'MISSING', desc: '少件、漏发' },
  { value: 'LATE', desc: '一直没有收到' },
]

interface Application {
  type: 'REFUND' | 'RETURN_REFUND'
  reason: string
  description: string
  images: string[]
}

export interface Note {
  id: string
  /** The buyer who has written the note; undefined for a note of the shop. */
  userId?: string
  time: number
  text: string
}

/** A refund, with or without a return. */
export interface Case extends Application {
  id: string
  userId: string
  createTime: number
  order: Order
  lines: OrderLine[]
  /** The refunded amount, once it has been paid back. */
  refundFen?: number
  status: RefundStatus
  /** When the present wait ends. */
  deadline: number
  endTime?: number
  carrier?: string
  waybill?: string
  /** The latest of the parcel that takes the goods back. */
  track?: string
  notes: Note[]
}

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE

/** The seller answers after one minute, so that developers can follow a case to its end. */
const ANSWERED_AFTER = MINUTE
const PICKED_UP_AFTER = MINUTE
const RETURNED_AFTER = 2 * MINUTE
const ANSWER_WITHIN = 2 * DAY
const RETURN_WITHIN = 7 * DAY
const RECEIVE_WITHIN = 10 * DAY

/** Reasons for which the buyer has to add a picture. */
const TO_BE_SHOWN = ['DAMAGED', 'DIFFERENT', 'MISSING']

/** Orders of which something can be given back. */
const REFUNDABLE: OrderState[] = [
  'WAIT_FOR_SEND',
  'PARTIAL_DELIVERY',
  'SHIPPED',
  'WAIT_FOR_PICKUP',
  'WAIT_FOR_COMMENT',
  'DEFAULT_COMMENT',
  'COMPLETE',
  'PART_REFUNDED',
]

export class AfterSales {
  private readonly all: Owned<Omit<Case, 'id' | 'userId' | 'createTime'>>

  constructor(private readonly world: World) {
    this.all = new Owned(world)
  }

  of(userId: string): Case[] {
    return this.all.of(userId)
  }

  get(userId: string, id: string): Case {
    return this.all.get(userId, id)
  }

  /** The latest case of an order's line. */
  ofLine({ userId }: Order, line: OrderLine): Case | undefined {
    return this.of(userId).find(({ lines }) => lines.includes(line))
  }

  apply(order: Order, lineIds: string[], application: Application, answeredAfter = ANSWERED_AFTER): Case {
    const lines = order.lines.filter(({ id }) => lineIds.includes(id))
    if (!lines.length || lines.length < new Set(lineIds).size) throw new Refusal('请选择需要退款的商品')
    if (lines.some(({ product }) => product.goods.seed.membershipDays))
      throw new Refusal('虚拟商品暂不支持退款')
    const isTaken = lines.some((line) => (this.ofLine(order, line)?.status ?? 'CLOSE') !== 'CLOSE')
    if (isTaken) throw new Refusal('商品已申请过售后')
    const stand = standOf(order)
    if (!REFUNDABLE.includes(stand)) throw new Refusal(whyOver[stand] ?? '订单当前不能申请售后')

    const one = this.open(order, lines, application)
    this.world.mall.orders.halt(order)
    this.later(one, answeredAfter, () => this.answer(one))
    return one
  }

  /** A refund that went through at `time`, long before the world began. */
  remember(order: Order, lines: OrderLine[], reason: string, time: number) {
    const one = this.open(order, lines, { type: 'REFUND', reason, description: '', images: [] })
    const refundFen = this.refundFen(one)
    for (const line of lines) line.isRefunded = true
    Object.assign(one, { status: 'SUCCESS', refundFen, createTime: time - ANSWERED_AFTER, endTime: time })
    this.noteSuccess(one)
    for (const [i, note] of one.notes.entries()) note.time = i ? one.createTime : time
  }

  /** What goes back to the buyer, or has gone back: never more than was paid, whatever the application reckons. */
  refundFen({ refundFen, order, lines }: Case): number {
    return refundFen ?? this.world.mall.orders.refundFen(order, lines)
  }

  private open(order: Order, lines: OrderLine[], application: Application): Case {
    const one = this.all.add(order.userId, {
      ...application,
      order,
      lines,
      status: 'WAIT_FOR_BUSINESS_APPROVED',
      deadline: this.world.clock.now() + ANSWER_WITHIN,
      notes: [],
    })
    const { type, reason, description } = application
    const words = [reasons.find(({ value }) => value === reason)?.desc, description].filter(Boolean)
    this.note(
      one,
      [`发起了${type === 'REFUND' ? '退款' : '退货退款'}申请`, ...words].join('，'),
      order.userId,
    )
    return one
  }

  private answer(one: Case) {
    const isShown = !TO_BE_SHOWN.includes(one.reason) || one.images.length > 0
    if (isShown) this.approve(one)
    else this.close(one, '商家拒绝了申请，请补充商品照片后重新发起')
  }

  approve(one: Case) {
    if (one.type === 'REFUND') return this.succeed(one)
    this.enter(one, 'WAIT_FOR_RETURN', RETURN_WITHIN)
    this.note(one, '商家同意了退货申请，请尽快寄回商品')
    this.later(one, RETURN_WITHIN, () => this.close(one, '超时未寄回商品，申请已关闭'))
  }

  sendBack(one: Case, carrier: string, waybill: string) {
    if (one.status !== 'WAIT_FOR_RETURN') throw new Refusal('当前不需要填写物流信息')
    const name = carriers.find(({ value }) => value === carrier)?.desc
    if (!name || !waybill.trim()) throw new Refusal('请填写正确的物流信息')
    Object.assign(one, { carrier, waybill: waybill.trim() })
    this.enter(one, 'WAIT_FOR_BUSINESS_RECEIPT', RECEIVE_WITHIN)
    this.note(one, `已寄回商品，${name} ${one.waybill}`, one.userId)
    this.later(one, PICKED_UP_AFTER, () => {
      one.track = '包裹已揽收，正在寄往萤伴售后中心'
    })
    this.later(one, RETURNED_AFTER, () => this.succeed(one))
  }

  cancel(one: Case) {
    if (one.status === 'SUCCESS' || one.status === 'CLOSE') throw new Refusal('申请已经结束')
    this.close(one, '撤销了申请', one.userId)
  }

  private succeed(one: Case) {
    one.refundFen = this.refundFen(one)
    this.world.mall.orders.giveBack(one.order, one.lines)
    this.noteSuccess(one)
    this.end(one, 'SUCCESS')
  }

  private noteSuccess(one: Case) {
    const points = total(one.lines, 'pointsFen')
    const back = [`${(this.refundFen(one) / 100).toFixed(2)}元已退回余额`, points && `${points}积分已退回`]
    this.note(one, ['退款成功', ...back.filter(Boolean)].join('，'))
  }

  private close(one: Case, text: string, userId?: string) {
    this.note(one, text, userId)
    this.end(one, 'CLOSE')
  }

  private end(one: Case, status: RefundStatus) {
    this.enter(one, status, 0)
    one.endTime = this.world.clock.now()
    const isLast = this.of(one.userId).every((other) => other.order !== one.order || other.endTime)
    if (isLast) this.world.mall.orders.goOn(one.order)
  }

  private enter(one: Case, status: RefundStatus, lasting: number) {
    one.status = status
    one.deadline = this.world.clock.now() + lasting
  }

  /** Buyer and seller read what was said about all cases of an order together. */
  private note(one: Case, text: string, userId?: string) {
    const isPart = one.lines.length < one.order.lines.length
    const about = isPart ? one.lines.map(({ product }) => `「${product.goods.seed.name}」`).join('') : ''
    one.notes.unshift({ id: this.world.newId(), userId, time: this.world.clock.now(), text: about + text })
  }

  /** Runs the next step of a case after `ms`, unless the case has changed by then. */
  private later(one: Case, ms: number, run: () => void) {
    const { status } = one
    this.world.clock.after(ms, () => {
      if (one.status === status) run()
    })
  }
}
