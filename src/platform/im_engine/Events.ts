import type { ImEvents } from './ImEvents'

type Listener = (value: never) => void

/** Any number of listeners for each event. Each gets a copy of its own. */
export class Events {
  private readonly listeners = new Map<keyof ImEvents, Set<Listener>>()

  on<E extends keyof ImEvents>(
    event: E,
    listener: (value: ImEvents[E]) => void,
    signal?: AbortSignal,
  ): () => void {
    // The same function may be added twice: each time it gets an undo of its own.
    const own: Listener = (value) => listener(value)
    let all = this.listeners.get(event)
    if (!all) this.listeners.set(event, (all = new Set()))
    all.add(own)
    const end = () => void all.delete(own)
    signal?.addEventListener('abort', end)
    return end
  }

  raise<E extends keyof ImEvents>(event: E, value: ImEvents[E]) {
    for (const listener of [...(this.listeners.get(event) ?? [])]) {
      try {
        listener(structuredClone(value) as never)
      } catch (error) {
        console.warn(`A listener of ${event}:`, error)
      }
    }
  }
}
