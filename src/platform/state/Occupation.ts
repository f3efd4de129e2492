import { observable } from 'mobx'

/** Whether something that exists only once, such as the phone's camera, is in use. */
export class Occupation {
  private readonly occupants = observable.set<AbortSignal>([], { deep: false })

  get busy(): boolean {
    return this.occupants.size > 0
  }

  /** Marks it as used until `signal` aborts. */
  occupy(signal: AbortSignal) {
    if (signal.aborted) return
    this.occupants.add(signal)
    signal.addEventListener('abort', () => this.occupants.delete(signal))
  }
}
