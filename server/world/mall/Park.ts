import type { ParkSeed } from './seeds/parks'

/**
 * Where a park stands in its sale window: -1 always open, 1 on sale, 2 not yet begun, 3 in its window but
 * outside the hours for orders, -3 between the two, 4 over, 0 none of these.
 */
export type VenueStatus = -1 | 0 | 1 | 2 | 3 | -3 | 4

/** A brand activity: goods are always sold in one, under its window, limits and promotions. */
export class Park {
  readonly id: string
  readonly forever: boolean
  readonly start: number
  readonly end: number
  /** 0 where orders can be placed in the whole window. */
  readonly onlineStart: number
  readonly onlineEnd: number

  constructor(
    readonly seed: ParkSeed,
    begin: number,
  ) {
    this.id = seed.id
    this.forever = !seed.window
    const [start, end] = seed.window ?? [0, 0]
    this.start = this.forever ? 0 : begin + start
    this.end = this.forever ? 0 : begin + end
    this.onlineStart = seed.online ? begin + seed.online[0] : 0
    this.onlineEnd = seed.online ? begin + seed.online[1] : 0
  }

  status(now: number): VenueStatus {
    if (this.forever) return -1
    if (!this.onlineStart) return now < this.start ? 2 : now <= this.end ? 1 : 4
    if (now >= this.onlineStart && now <= this.onlineEnd) return 1
    if (now < this.start) return 2
    if (now <= this.end) return 3
    if (now <= this.onlineStart) return -3
    return 4
  }

  isOpen(now: number): boolean {
    return Math.abs(this.status(now)) === 1
  }
}
