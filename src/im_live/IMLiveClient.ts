import { observable } from 'mobx'

/** Whether this phone is in a call or a meeting, or rings: it doesn't ring for another one then, and begins none. */
class Client {
  private readonly occupants = observable.set<AbortSignal>([], { deep: false })

  get busy(): boolean {
    return this.occupants.size > 0
  }

  /** Until `signal` ends. */
  occupy(signal: AbortSignal) {
    if (signal.aborted) return
    this.occupants.add(signal)
    signal.addEventListener('abort', () => this.occupants.delete(signal))
  }
}

export const IMLiveClient = new Client()
