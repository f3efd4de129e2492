interface Timer {
  at: number
  run: () => void
  handle?: NodeJS.Timeout
}

/** The server's time. Tests move it; running timers fire as if the time had passed. */
export class Clock {
  private offset = 0
  private readonly timers = new Set<Timer>()

  now(): number {
    return Date.now() + this.offset
  }

  /** Runs `run` in `ms`. Gives the undo. */
  after(ms: number, run: () => void): () => void {
    const timer: Timer = { at: this.now() + ms, run }
    this.timers.add(timer)
    this.arm(timer)
    return () => this.drop(timer)
  }

  /** What waits fires in its order, each at its own time, also what an earlier one has set going. */
  move(ms: number) {
    const end = this.now() + ms
    const next = () =>
      [...this.timers].reduce<Timer | undefined>(
        (first, timer) => (timer.at <= end && !(first && first.at <= timer.at) ? timer : first),
        undefined,
      )
    for (let timer = next(); timer; timer = next()) {
      this.offset += Math.max(0, timer.at - this.now())
      this.fire(timer)
    }
    this.offset += end - this.now()
    for (const timer of this.timers) this.arm(timer)
  }

  stop() {
    for (const timer of this.timers) this.drop(timer)
  }

  private arm(timer: Timer) {
    clearTimeout(timer.handle)
    // Longer waits than a timer can hold are armed anew when they run out.
    const wait = Math.min(timer.at - this.now(), 2 ** 31 - 1)
    timer.handle = setTimeout(() => (timer.at <= this.now() ? this.fire(timer) : this.arm(timer)), wait)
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
