import { HOURS, MINUTES } from './wheelValues'

const STEP_MS = 5 * 60_000
const DAY_MS = 24 * 3600_000
const WEEKDAYS = '日一二三四五六'

/** A moment as the wheels show it. `day` is the beginning of the day, in ms since 1970. */
interface Parts {
  day: number
  hour: number
  minute: number
}

/** The times at which a meeting can begin: every five minutes within the next seven days. */
export class StartTimes {
  private readonly first: number
  private readonly last: number
  readonly days: number[]
  readonly nextHalfHour: number

  constructor(private readonly now: number) {
    this.first = Math.ceil(now / STEP_MS) * STEP_MS
    this.last = Math.floor((now + 7 * DAY_MS) / STEP_MS) * STEP_MS
    this.nextHalfHour = new Date(now).setMinutes(new Date(now).getMinutes() < 30 ? 30 : 60, 0, 0)
    const today = new Date(now)
    this.days = Array.from({ length: 8 }, (_, at) =>
      new Date(today.getFullYear(), today.getMonth(), today.getDate() + at).getTime(),
    ).filter((day) => this.hoursOf(day).length > 0)
  }

  hoursOf(day: number): number[] {
    return HOURS.filter((hour) => this.minutesOf(day, hour).length > 0)
  }

  minutesOf(day: number, hour: number): number[] {
    return MINUTES.filter((minute) => {
      const moment = momentOf({ day, hour, minute })
      return moment >= this.first && moment <= this.last
    })
  }

  partsOf(moment: number): Parts {
    const date = new Date(moment)
    return { day: dayOf(moment), hour: date.getHours(), minute: date.getMinutes() }
  }

  /** The moment of these values. If it can't be chosen, the first or last possible one. */
  nearest(parts: Parts): number {
    return Math.min(this.last, Math.max(this.first, momentOf(parts)))
  }

  dayText(day: number): string {
    const date = new Date(day)
    if (day === dayOf(this.now)) return '今天'
    return `${date.getMonth() + 1}月${date.getDate()}日 周${WEEKDAYS[date.getDay()]}`
  }
}

const dayOf = (moment: number) => new Date(moment).setHours(0, 0, 0, 0)
const momentOf = ({ day, hour, minute }: Parts) => new Date(day).setHours(hour, minute)
