/** The server's time. Tests move it; running timers fire as if the time had passed. */
export class Clock {
  private offset = 0
  private readonly timers = new Set<{ at: number; run: () => void; handle?: NodeJS.Timeout }>()

  now(): number {
    return Date.now() + this.offset
  }

  /** Runs `run` in `ms`. Gives the undo. */
  after(ms: number, run: () => void): () => void {
    const timer: { at: number; run: () => void; handle?: NodeJS.Timeout } = { at: this.now() + ms, run }
    this.timers.add(timer)
    this.arm(timer)
    return () => this.drop(timer)
  }

  move(ms: number) {
    this.offset += ms
    for (const timer of [...this.timers].sort((a, b) => a.at - b.at)) {
      if (timer.at <= this.now()) this.fire(timer)
      else this.arm(timer)
    }
  }

  stop() {
    for (const timer of this.timers) this.drop(timer)
  }

  private arm(timer: { at: number; run: () => void; handle?: NodeJS.Timeout }) {
    clearTimeout(timer.handle)
    // Longer waits than a timer can hold are armed anew when they run out.
    const wait = Math.min(timer.at - this.now(), 2 ** 31 - 1)
    timer.handle = setTimeout(() => (timer.at <= this.now() ? this.fire(timer) : this.arm(timer)), wait)
    timer.handle.unref()
  }

  private fire(timer: { at: number; run: () => void; handle?: NodeJS.Timeout }) {
    this.drop(timer)
    timer.run()
  }

  private drop(timer: { at: number; run: () => void; handle?: NodeJS.Timeout }) {
    clearTimeout(timer.handle)
    this.timers.delete(timer)
  }
}
