import { idle } from '../time/idle'
import { pause } from '../time/pause'

/** So many ms after the last touch, nothing on the screen moves any more. */
const REST_MS = 1000
const LOOK_EVERY_MS = 500

let touchedAt = -REST_MS
for (const type of ['touchstart', 'touchend'])
  globalThis.addEventListener?.(type, ({ timeStamp }) => (touchedAt = timeStamp), { passive: true })

/**
 * Waits until nothing moves and the browser has nothing better to do, for work that would hold up a finger but that
 * nobody waits for. Between two flicks the browser counts as idle: that alone isn't enough.
 */
export async function rest() {
  while (performance.now() - touchedAt < REST_MS) await pause(LOOK_EVERY_MS)
  await idle()
}
