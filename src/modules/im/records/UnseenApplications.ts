import { computed, observableRef } from 'mobx'
import { Newest } from '@/platform/state/Newest'

/** How many requests are counted at most. */
export const COUNTED_APPLICATIONS = { handleResults: [0 as const], offset: 0, count: 10 }

interface Kind<Info> {
  load: () => Promise<Info[]>
  keyOf: (info: Info) => string
  /** The keys of the requests that the user has seen. Observable. */
  seen: () => string[]
}

/** Counts the requests that wait for the user's answer and that they haven't seen yet. */
export class UnseenApplications<Info> {
  @observableRef private accessor waiting: Info[] = []
  private readonly loads = new Newest()

  constructor(private readonly kind: Kind<Info>) {}

  @computed get count(): number {
    const seen = new Set(this.kind.seen())
    return this.waiting.filter((info) => !seen.has(this.kind.keyOf(info))).length
  }

  async refresh() {
    try {
      this.waiting = (await this.loads.of(this.kind.load())) ?? this.waiting
    } catch (error) {
      console.warn('Counting applications:', error)
    }
  }
}
