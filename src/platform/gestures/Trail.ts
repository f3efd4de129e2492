/** In real pixels. */
export interface Way {
  x: number
  y: number
}

/** The speed is measured over the last so many ms. */
const TRAIL_MS = 80

/** The last steps of a finger or a mouse. */
export class Trail {
  private steps: (Way & { at: number })[] = []

  add({ x, y }: Way, at: number) {
    // The newest of the older steps stays: a slow phone tells of none for a while.
    const first = this.steps.findLastIndex((step) => at - step.at >= TRAIL_MS)
    this.steps = [...this.steps.slice(Math.max(0, first)), { x, y, at }]
  }

  /** The speed in pixels a millisecond, for a finger that was lifted at the time `end`. */
  speed(end: number): Way {
    const [first, last] = [this.steps[0], this.steps.at(-1)]
    // If the finger has rested before it was lifted, the speed is 0.
    if (!first || !last || end - last.at > TRAIL_MS || last.at === first.at) return { x: 0, y: 0 }
    // Nothing is told of a finger that rests: it was still at the oldest step when the trail began.
    const ms = Math.min(TRAIL_MS, last.at - first.at)
    return { x: (last.x - first.x) / ms, y: (last.y - first.y) / ms }
  }
}
