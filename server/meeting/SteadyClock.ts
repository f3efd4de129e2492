/** More than this beside its arrival, a packet belongs to something new: another source, or the time after a pause. */
const NEW_AFTER_MS = 500

/** Places packets by the sender's own clock, since they arrive in bursts. */
export class SteadyClock {
  private first?: { timestamp: number; at: number }

  constructor(private readonly ticksPerMs: number) {}

  /** When a packet that arrives at `at` belongs, both in ms. */
  place(timestamp: number, at: number): number {
    this.first ??= { timestamp, at }
    // Timestamps have 32 bits and begin anywhere.
    const placed = this.first.at + ((timestamp - this.first.timestamp) | 0) / this.ticksPerMs
    if (Math.abs(placed - at) < NEW_AFTER_MS) return placed
    this.first = { timestamp, at }
    return at
  }
}
