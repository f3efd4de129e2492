/** How late a packet may be because of the network or a busy server. A later one belongs to something new. */
export const LATE_MS = 2000
/** How early a packet may seem to be. An earlier one comes after a pause, or the first packet was late. */
const EARLY_MS = 100

/** Places packets by the sender's own clock, since they arrive in bursts. */
export class SteadyClock {
  private first?: { timestamp: number; at: number }

  constructor(private readonly ticksPerMs: number) {}

  /** When a packet that arrives at `at` belongs, both in ms. */
  place(timestamp: number, at: number): number {
    this.first ??= { timestamp, at }
    // Timestamps have 32 bits and begin anywhere.
    const placed = this.first.at + ((timestamp - this.first.timestamp) | 0) / this.ticksPerMs
    if (placed > at - LATE_MS && placed < at + EARLY_MS) return placed
    this.first = { timestamp, at }
    return at
  }
}
