import { observable } from 'mobx'

/** Whether anybody has what there is only once, such as the phone's camera. */
export class Occupation {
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
