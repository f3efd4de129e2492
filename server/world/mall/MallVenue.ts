/*
 * Turns a seed's windows, given as offsets, into absolute times once, then judges any moment
 * passed in against them.
 */
import { isSelling, type SaleStatus, saleStatusOf } from '@/api/records/shop/saleStatusOf'
import { longId } from '../longId'
import type { VenueSeed } from './seeds/venues'

/** A brand activity: goods are always sold in one, under its window, limits and promotions. */
export class MallVenue {
  readonly id: string
  readonly forever: boolean
  readonly gmtStart: number
  readonly gmtEnd: number
  readonly onlineGmtStart: number
  readonly onlineGmtEnd: number

  constructor(
    readonly seed: VenueSeed,
    begin: number,
  ) {
    // With `begin` 1000, a window of [0, 500] gives 1000 and 1500. Without a window both are 0,
    // which Coupons replaces with dates of its own.
    const [start, end] = seed.window?.map((after) => begin + after) ?? [0, 0]
    const [onlineStart, onlineEnd] = seed.online?.map((after) => begin + after) ?? [0, 0]
    this.id = longId(seed.id)
    this.forever = !seed.window
    this.gmtStart = start!
    this.gmtEnd = end!
    this.onlineGmtStart = onlineStart!
    this.onlineGmtEnd = onlineEnd!
  }

  /**
   * Catalogue drops venues with status 4 from what is on sale.
   */
  status(now: number): SaleStatus {
    return saleStatusOf(this, now)
  }

  isOpen(now: number): boolean {
    return isSelling(this, now)
  }
}
