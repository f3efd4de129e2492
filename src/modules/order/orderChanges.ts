type Listener = (tabs: number[]) => void
const listeners = new Set<Listener>()

/** Something has happened to the user's orders: open pages that show them, or what they have bought, load anew. */
export const orderChanges = {
  /** Names the tabs of the order list that look different now: 0 all, 1 to be paid, 2 sent, 3 received, 4 evaluated. */
  tell(...tabs: number[]) {
    for (const listener of [...listeners]) listener(tabs)
  },

  /** Until the page's signal ends it. */
  follow(listener: Listener, signal: AbortSignal) {
    listeners.add(listener)
    signal.addEventListener('abort', () => listeners.delete(listener))
  },
}
