import { idle } from '../time/idle'
import { pause } from '../time/pause'

/** So many ms after the last touch, nothing on the screen moves any more. */
const REST_MS = 1000

/**
 * For work that would hold up a finger, but that nobody waits for. Gives a function that waits until nothing moves and
 * the browser has nothing better to do. Touches are heard until the signal aborts.
 */
export function watchRest(signal: AbortSignal): () => Promise<void> {
  let touchedAt = -REST_MS
  for (const type of ['touchstart', 'touchend'])
    globalThis.addEventListener?.(type, ({ timeStamp }) => (touchedAt = timeStamp), { passive: true, signal })
  return async () => {
    while (performance.now() - touchedAt < REST_MS) await pause(REST_MS)
    await idle()
  }
}
