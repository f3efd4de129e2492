/*
 * Fixes a park's times when it is built, by adding the seed's offsets to `begin`; its status is
 * worked out anew for each moment asked about.
 */
import {
  type ExhibitionParkStatus,
  getExhibitionParkStatus,
} from '@/modules/product/purchase/getExhibitionParkStatus'
import type { ParkSeed } from './seeds/parks'

/** A brand activity: goods are always sold in one, under its window, limits and promotions. */
export class Park {
  readonly id: string
  readonly forever: boolean
  readonly gmtStart: number
  readonly gmtEnd: number
  readonly onlineGmtStart: number
  readonly onlineGmtEnd: number

  constructor(
    readonly seed: ParkSeed,
    begin: number,
  ) {
    const [start, end] = seed.window?.map((after) => begin + after) ?? [0, 0]
    // Independent of the main window: a seed without online offsets gets 0 for both, even if
    // `window` is set.
    const [onlineStart, onlineEnd] = seed.online?.map((after) => begin + after) ?? [0, 0]
    this.id = seed.id
    this.forever = !seed.window
    this.gmtStart = start!
    this.gmtEnd = end!
    this.onlineGmtStart = onlineStart!
    this.onlineGmtEnd = onlineEnd!
  }

  status(now: number): ExhibitionParkStatus {
    return getExhibitionParkStatus(this, now)
  }

  isOpen(now: number): boolean {
    // The sign is dropped, so -1 counts as open just as 1 does.
    return Math.abs(this.status(now)) === 1
  }
}
