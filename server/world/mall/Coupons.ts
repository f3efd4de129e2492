import { longId } from '../longId'
import { Refusal } from '../Refusal'
import type { World } from '../World'
import type { MallVenue } from './MallVenue'
import { yuanToFen } from './seeds/goods'

export interface Coupon {
  id: string
  name: string
  amountFen: number
  fromFen: number
  /** The venue in which the coupon can be used; undefined if it can be used everywhere. */
  venue?: MallVenue
  /** The coupon's owner. A venue's own coupon has none: everybody may use it once. */
  ownerId?: string
  start: number
  end: number
}

const YEAR = 365 * 24 * 3600_000

export class Coupons {
  private readonly all = new Map<string, Coupon>()
  /** The coupons that each person has used, with the time. */
  private readonly uses = new Map<string, Map<Coupon, number>>()

  constructor(
    private readonly world: World,
    venues: MallVenue[],
  ) {
    for (const venue of venues) {
      const { coupon } = venue.seed
      if (!coupon) continue
      this.add({
        id: longId(`2${venue.seed.id}`),
        name: coupon.name,
        amountFen: yuanToFen(coupon.amount),
        fromFen: yuanToFen(coupon.from),
        venue,
        start: venue.gmtStart || world.clock.now() - YEAR / 12,
        end: venue.gmtEnd || world.clock.now() + YEAR,
      })
    }
  }

  add(coupon: Coupon) {
    this.all.set(coupon.id, coupon)
  }

  ofVenue(venue: MallVenue): Coupon | undefined {
    return this.all.get(longId(`2${venue.seed.id}`))
  }

  /** Refuses coupons that this person doesn't have. */
  check(userId: string, ids: string[]) {
    for (const id of ids) {
      const coupon = this.all.get(id)
      if (!coupon || (coupon.ownerId ?? userId) !== userId) throw new Refusal('优惠券不可用')
    }
  }

  /** What this person can still use in this venue for goods of this price, the best first. */
  usable(userId: string, venue: MallVenue, fen: number): Coupon[] {
    return [...this.all.values()]
      .filter(
        (coupon) =>
          (coupon.venue ?? venue) === venue &&
          (coupon.ownerId ?? userId) === userId &&
          coupon.fromFen <= fen &&
          this.isUsable(userId, coupon),
      )
      .sort((a, b) => b.amountFen - a.amountFen)
  }

  isUsable(userId: string, coupon: Coupon): boolean {
    return this.isUnused(userId, coupon) && this.isValid(coupon)
  }

  isUnused(userId: string, coupon: Coupon): boolean {
    return !this.uses.get(userId)?.has(coupon)
  }

  use(userId: string, coupon: Coupon) {
    const uses = this.uses.get(userId) ?? new Map<Coupon, number>()
    this.uses.set(userId, uses.set(coupon, this.world.clock.now()))
  }

  giveBack(userId: string, coupon: Coupon) {
    this.uses.get(userId)?.delete(coupon)
  }

  /** This person's own coupons, and those of venues that they have used. */
  heldBy(userId: string): Record<'unused' | 'used' | 'expired', Coupon[]> {
    const own = [...this.all.values()].filter(
      (coupon) => coupon.ownerId === userId && this.isUnused(userId, coupon),
    )
    return {
      unused: own.filter((coupon) => this.isValid(coupon)),
      used: [...(this.uses.get(userId)?.keys() ?? [])].reverse(),
      expired: own.filter((coupon) => !this.isValid(coupon)),
    }
  }

  private isValid({ start, end }: Coupon): boolean {
    const now = this.world.clock.now()
    return start <= now && now <= end
  }
}
