import type { World } from '../World'
import type { Product, Sku } from './Catalogue'
import type { Coupon } from './Coupons'
import type { MallVenue } from './MallVenue'
import { yuanToFen } from './seeds/goods'

export interface Line {
  product: Product
  sku: Sku
  quantity: number
}

/** A line with what is taken off for each reason, in fen. `payFen` is what remains. */
export interface PricedLine extends Line {
  goodsFen: number
  memberFen: number
  activityFen: number
  couponFen: number
  pointsFen: number
  payFen: number
}

/** What is bought in one venue: it becomes one order. */
export interface Group {
  venue: MallVenue
  lines: PricedLine[]
  coupon?: Coupon
  postageFen: number
}

interface Quote {
  groups: Group[]
  /** The most that points could pay, in fen. One point pays one fen. */
  maxPointsFen: number
}

interface Request {
  userId: string
  lines: Line[]
  useCoupons: boolean
  usePoints: boolean
  province?: string
}

/** The part of the price that points can pay where they can't pay for everything. */
const POINTS_SHARE = 0.2
const FREE_FROM_FEN = 59_00
const POSTAGE_FEN = 8_00
const FAR_POSTAGE_FEN = 15_00
const FAR = /^(新疆|西藏)/

export function total(lines: PricedLine[], what: `${string}Fen` & keyof PricedLine): number {
  return lines.reduce((sum, line) => sum + line[what], 0)
}

/** Divides an amount by weight so that the parts sum up to it exactly. */
function share(fen: number, weights: number[]): number[] {
  let weightLeft = weights.reduce((sum, weight) => sum + weight, 0)
  let fenLeft = fen
  return weights.map((weight) => {
    const part = weightLeft ? Math.round((fenLeft * weight) / weightLeft) : 0
    weightLeft -= weight
    fenLeft -= part
    return part
  })
}

/**
 * What these lines cost this person now. Prices, promotions and coupons are the venue's, member prices the member's.
 */
export function quote(world: World, { userId, lines, useCoupons, usePoints, province = '' }: Request): Quote {
  const { mall, members } = world
  const isMember = Boolean(members.membershipOf(userId))
  const venues = [...new Set(lines.map(({ product }) => product.venue))]
  const spent = new Set<Coupon>()

  const groups = venues.map((venue): Group => {
    const priced = priceLines(
      venue,
      lines.filter(({ product }) => product.venue === venue),
      isMember,
    )
    // Coupons are for goods, not for memberships.
    const goods = priced.filter(({ product }) => !product.goods.seed.membershipDays)
    const goodsFen = total(goods, 'payFen')
    const coupon = useCoupons
      ? mall.coupons.usable(userId, venue, goodsFen).find((one) => !spent.has(one))
      : undefined
    if (coupon && goods.length) {
      spent.add(coupon)
      takeOff(goods, 'couponFen', Math.min(coupon.amountFen, goodsFen))
    }
    return { venue, lines: priced, coupon, postageFen: postage(priced, isMember, province) }
  })

  const payable = groups.map((group) => {
    const fen = total(group.lines, 'payFen')
    return group.venue.seed.pointsPayAll ? fen : Math.floor(fen * POINTS_SHARE)
  })
  const maxPointsFen = Math.min(
    members.spendablePoints(userId),
    payable.reduce((sum, fen) => sum + fen, 0),
  )
  if (usePoints) {
    const parts = share(maxPointsFen, payable)
    for (const [index, group] of groups.entries()) takeOff(group.lines, 'pointsFen', parts[index]!)
  }
  return { groups, maxPointsFen }
}

function takeOff(lines: PricedLine[], reason: 'couponFen' | 'pointsFen', fen: number) {
  const parts = share(
    fen,
    lines.map(({ payFen }) => payFen),
  )
  for (const [index, line] of lines.entries()) {
    line[reason] += parts[index]!
    line.payFen -= parts[index]!
  }
}

function priceLines(venue: MallVenue, lines: Line[], isMember: boolean): PricedLine[] {
  const priced = lines.map((line): PricedLine => {
    const { priceFen, memberFen } = line.sku
    const goodsFen = priceFen * line.quantity
    const savedFen = isMember && memberFen ? (priceFen - memberFen) * line.quantity : 0
    return {
      ...line,
      goodsFen,
      memberFen: savedFen,
      activityFen: 0,
      couponFen: 0,
      pointsFen: 0,
      payFen: goodsFen - savedFen,
    }
  })
  if (venue.seed.fixedPrice) priceSets(priced, venue.seed.fixedPrice)
  return priced
}

/** "Any three for 99": the dearest go first, as long as that is cheaper than buying them singly. */
function priceSets(lines: PricedLine[], { pieces, price }: { pieces: number; price: number }) {
  const setFen = yuanToFen(price)
  let rest = lines
    .map((line) => ({ line, left: line.quantity, memberFen: line.memberFen / line.quantity }))
    .sort((a, b) => b.line.sku.priceFen - a.line.sku.priceFen)
  for (;;) {
    const set = rest
      .slice(0, pieces)
      .flatMap((run) => Array.from({ length: Math.min(run.left, pieces) }, () => run))
      .slice(0, pieces)
    const singlyFen = set.reduce((sum, { line, memberFen }) => sum + line.sku.priceFen - memberFen, 0)
    if (set.length < pieces || singlyFen <= setFen) return
    // As long as they come from one line, the next sets are the same: a cart may hold thousands.
    const times = Math.max(1, Math.floor(set[0]!.left / pieces))
    const parts = share(
      setFen,
      set.map(({ line }) => line.sku.priceFen),
    )
    for (const [index, run] of set.entries()) {
      const { line, memberFen } = run
      run.left -= times
      line.memberFen -= memberFen * times
      line.activityFen += (line.sku.priceFen - parts[index]!) * times
      line.payFen = line.goodsFen - line.memberFen - line.activityFen
    }
    rest = rest.filter(({ left }) => left > 0)
  }
}

function postage(lines: PricedLine[], isMember: boolean, province: string): number {
  if (lines.every(({ product }) => product.goods.seed.membershipDays)) return 0
  if (FAR.test(province)) return FAR_POSTAGE_FEN
  return isMember || total(lines, 'payFen') >= FREE_FROM_FEN ? 0 : POSTAGE_FEN
}

/** Why these are too many pieces of one product, in one order or in all that this person has bought. */
export function overQuota(lines: Line[], boughtBefore: (goodsId: string) => number): string | undefined {
  for (const { product } of lines) {
    const { goods, venue } = product
    const pieces = lines
      .filter((line) => line.product.goods === goods)
      .reduce((sum, { quantity }) => sum + quantity, 0)
    const { quota = 0 } = venue.seed
    const { perLimit } = goods.seed
    if (quota && pieces > quota) return `「${goods.seed.name}」限购${quota}件`
    if (perLimit && pieces + boughtBefore(goods.id) > perLimit)
      return `「${goods.seed.name}」限购${perLimit}件`
  }
}

/** The first line of which there aren't enough pieces any more. One SKU may stand in several lines. */
export function soldOutLine(lines: Line[]): Line | undefined {
  return lines.find(
    ({ sku }) =>
      lines.filter((line) => line.sku === sku).reduce((sum, { quantity }) => sum + quantity, 0) > sku.stock,
  )
}
