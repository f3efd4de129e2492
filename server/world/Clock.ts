interface Timer {
  at: number
  isLong: boolean
  run: () => void
  handle?: NodeJS.Timeout
}

const LONG_MS = 600

/** The server's time. Tests move it; running timers fire as if the time had passed. */
export class Clock {
  /** How many ms this clock is ahead of the machine's clock. */
  ahead = 0
  private readonly timers = new Set<Timer>()
  private waits = false

  now(): number {
    return Date.now() + this.ahead
  }

  /** From now on, timers of 0.6 s or longer run only when a test moves the clock. */
  waitToBeMoved() {
    for (const timer of this.timers) timer.at -= Date.now()
    this.waits = true
    for (const timer of this.timers) this.arm(timer)
  }

  /** Runs `run` in `ms`. Gives the undo. */
  after(ms: number, run: () => void): () => void {
    const timer: Timer = { at: this.time + ms, isLong: ms >= LONG_MS, run }
    this.timers.add(timer)
    this.arm(timer)
    return () => this.drop(timer)
  }

  /** Moves the clock. Waiting timers run in their order, each at its own time, and so do timers that they start. */
  move(ms: number) {
    const end = this.time + ms
    const ahead = this.ahead + ms
    const next = () =>
      [...this.timers].reduce<Timer | undefined>(
        (first, timer) => (timer.at <= end && !(first && first.at <= timer.at) ? timer : first),
        undefined,
      )
    for (let timer = next(); timer; timer = next()) {
      this.ahead += Math.max(0, timer.at - this.time)
      this.fire(timer)
    }
    // Not up to `end`: the machine's clock has gone on meanwhile, and this one would stay behind it.
    this.ahead = ahead
    for (const timer of this.timers) this.arm(timer)
  }

  stop() {
    for (const timer of this.timers) this.drop(timer)
  }

  /** The time that the timers use. */
  private get time(): number {
    return this.waits ? this.ahead : this.now()
  }

  private arm(timer: Timer) {
    clearTimeout(timer.handle)
    if (this.waits && timer.isLong) return
    // Longer waits than a timer can hold are armed anew when they run out.
    const wait = Math.min(timer.at - this.time, 2 ** 31 - 1)
    timer.handle = setTimeout(
      () => (this.waits || timer.at <= this.time ? this.fire(timer) : this.arm(timer)),
      wait,
    )
    timer.handle.unref()
  }

  private fire(timer: Timer) {
    this.drop(timer)
    timer.run()
  }

  private drop(timer: Timer) {
    clearTimeout(timer.handle)
    this.timers.delete(timer)
  }
}
