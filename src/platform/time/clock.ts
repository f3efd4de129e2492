import { computed, createAtom, when } from 'mobx'
import { lifecycle } from '../lifecycle/lifecycle'
import { serverTime } from './serverTime'

/** Timers stand still while a phone sleeps, so no timer runs longer than this before the time is checked again. */
const NAP_MS = 3600_000

/**
 * The present second in ms, by the servers' time, for views and computed values that count down. It ticks only while
 * one of them looks.
 */
class Clock {
  private timer?: ReturnType<typeof setTimeout>
  private readonly second = createAtom(
    'second',
    () => this.schedule(),
    () => clearTimeout(this.timer),
  )

  get now(): number {
    this.second.reportObserved()
    return Math.floor(serverTime.now / 1000) * 1000
  }

  /** The start of the local day in ms, for what is worded by the day: it changes at midnight. */
  @computed get today(): number {
    const start = new Date(serverTime.now).setHours(0, 0, 0, 0)
    // Asked so that this is worked out anew at midnight.
    this.hasPassed(new Date(start).setDate(new Date(start).getDate() + 1))
    return start
  }

  /**
   * Whether a moment has passed. Views and reactions that read this run again when the moment has come, not every
   * second. False for NaN.
   */
  hasPassed(moment: number): boolean {
    const rest = moment - serverTime.now
    if (!(rest > 0)) return rest <= 0
    // Asked because timers stand still while the phone sleeps: whoever looks at it again sees what is true by then.
    void lifecycle.isInFront
    let timer: ReturnType<typeof setTimeout>
    const change = createAtom(
      'moment',
      () => {
        timer = setTimeout(() => change.reportChanged(), Math.min(rest, NAP_MS))
      },
      () => clearTimeout(timer),
    )
    change.reportObserved()
    return false
  }

  /** Runs once as soon as a moment that still lies ahead has passed. Answers how to call it off. */
  at(moment: number, run: () => void): () => void {
    return moment > serverTime.now ? when(() => this.hasPassed(moment), run) : () => {}
  }

  private schedule() {
    // The timer aims a little behind the full second, since timers may fire early.
    this.timer = setTimeout(
      () => {
        this.schedule()
        this.second.reportChanged()
      },
      1010 - (serverTime.now % 1000),
    )
  }
}

export const clock = new Clock()
