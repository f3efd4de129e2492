import { observable, reaction } from 'mobx'
import { connectivity } from '@/platform/connectivity/connectivity'

/**
 * When to ask again for what didn't arrive: as soon as the network is back, and whenever somebody `tell`s that the
 * reason may be gone. The session does so after a login.
 */
class Retries {
  @observable private accessor count = 0

  constructor() {
    reaction(
      () => connectivity.isOnline,
      (isOnline) => isOnline && this.tell(),
    )
  }

  tell() {
    this.count++
  }

  /** Adds a retry until the signal aborts or the returned function is called. */
  follow(retry: () => unknown, signal?: AbortSignal): () => void {
    return reaction(
      () => this.count,
      () => void retry(),
      { signal },
    )
  }
}

export const retries = new Retries()
