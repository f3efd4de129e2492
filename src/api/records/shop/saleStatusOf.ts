import { serverTime } from '@/platform/time/serverTime'
import type { SaleWindow } from './SaleWindow'

/** The codes of the server's `venueStatus`. */
export const SaleStatus = {
  always: -1,
  none: 0,
  selling: 1,
  notYet: 2,
  /** The venue's window is open, the time for orders hasn't begun. */
  beforeOrders: 3,
  /** The venue's window is over, the time for orders hasn't begun. */
  betweenWindows: -3,
  over: 4,
} as const
export type SaleStatus = (typeof SaleStatus)[keyof typeof SaleStatus]

export function saleStatusOf(venue: SaleWindow & { forever: boolean }, now = serverTime.now): SaleStatus {
  const { gmtStart: start, gmtEnd: end, onlineGmtStart: onlineStart, onlineGmtEnd: onlineEnd } = venue
  if (venue.forever) return SaleStatus.always
  if (!onlineStart) {
    if (now < start) return SaleStatus.notYet
    return now > end ? SaleStatus.over : SaleStatus.selling
  }
  if (onlineEnd && onlineStart <= now && now <= onlineEnd) return SaleStatus.selling
  if (now < start) return SaleStatus.notYet
  if (now <= end) return SaleStatus.beforeOrders
  if (now <= onlineStart) return SaleStatus.betweenWindows
  return onlineEnd && now > onlineEnd ? SaleStatus.over : SaleStatus.none
}

/** Whether the products of a venue can be ordered at this moment. */
export function isSelling(venue: SaleWindow & { forever: boolean }, now = serverTime.now): boolean {
  const status = saleStatusOf(venue, now)
  return status === SaleStatus.selling || status === SaleStatus.always
}

/** From when on the products of a venue can be ordered, in ms since 1970; Infinity as long as that isn't known. */
export const saleStart = (venue: SaleWindow) =>
  venue.onlineGmtStart || venue.gmtStart || Number.POSITIVE_INFINITY
