import { level } from './level'
import { Owned } from './Owned'
import type { World } from './World'

const DAY_MS = 86400_000

/** One change of the balance (in fen) or of the points. `amount` is below 0 for a spending. */
export interface Movement {
  amount: number
  /** The movement's title, which the user reads. */
  title: string
  bizType: string
  orderNo: string
}

/** What people have as members: their balance, their points and their membership. */
export class Members {
  readonly balance: Owned<Movement>
  readonly points: Owned<Movement>
  readonly level = level
  /** The end of each person's membership, by the person's id. */
  private readonly memberships = new Map<string, number>()

  constructor(private readonly world: World) {
    this.balance = new Owned(world)
    this.points = new Owned(world)
  }

  balanceOf(userId: string): number {
    return sum(this.balance.of(userId))
  }

  pointsOf(userId: string) {
    const movements = this.points.of(userId)
    const gained = sum(movements.filter(({ amount }) => amount > 0))
    return { now: sum(movements), gained, spent: gained - sum(movements) }
  }

  /** The points that somebody can spend: whole points only, and 0 if more were taken back than were there. */
  spendablePoints(userId: string): number {
    return Math.max(0, Math.floor(this.pointsOf(userId).now))
  }

  /** The level that somebody has now, with the end of the membership. */
  membershipOf(userId: string) {
    const end = this.memberships.get(userId) ?? 0
    return end > this.world.clock.now() ? { level, end } : undefined
  }

  /** A membership that still runs is made longer. */
  join(userId: string, days: number, from = this.world.clock.now()) {
    const start = this.membershipOf(userId)?.end ?? from
    this.memberships.set(userId, start + days * DAY_MS)
  }
}

const sum = (movements: Movement[]) => movements.reduce((total, { amount }) => total + amount, 0)
