import { levels } from './levels'
import { Owned } from './Owned'
import { Refusal } from './Refusal'
import type { World } from './World'

/** One change of the balance (in fen) or of the points. `amount` is below 0 for a spending. */
export interface Movement {
  amount: number
  /** What the user reads. */
  title: string
  bizType: string
  orderNo: string
}

/** What people have as members: their balance, their points and their membership. */
export class Members {
  readonly balance: Owned<Movement>
  readonly points: Owned<Movement>
  readonly levels = levels
  private readonly memberships = new Map<string, { levelId: string; end: number }>()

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

  spend(userId: string, fen: number, movement: Omit<Movement, 'amount'>) {
    if (fen > this.balanceOf(userId)) throw new Refusal('余额不足')
    this.balance.add(userId, { ...movement, amount: -fen })
  }

  /** The level that somebody has now, with the end of the membership. */
  membershipOf(userId: string) {
    const membership = this.memberships.get(userId)
    const level = levels.find(({ id }) => id === membership?.levelId)
    return membership && level && membership.end > this.world.clock.now()
      ? { level, end: membership.end }
      : undefined
  }

  /** A membership that still runs is made longer. */
  join(userId: string, levelId: string) {
    const level = levels.find(({ id }) => id === levelId)
    if (!level) throw new Refusal('会员等级不存在')
    const start = this.membershipOf(userId)?.end ?? this.world.clock.now()
    this.memberships.set(userId, { levelId, end: start + level.validityDays * 86400_000 })
  }
}

const sum = (movements: Movement[]) => movements.reduce((total, { amount }) => total + amount, 0)
