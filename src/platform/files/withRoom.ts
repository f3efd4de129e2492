import { isOutOfRoom } from '../state/isOutOfRoom'
import { pause } from '../time/pause'
import { storedFiles } from './storedFiles'

/** After a file was removed, browsers free its room within this time. */
const FREED_MS = 3000
const TRY_EVERY_MS = 200

let droppedAt = Number.NEGATIVE_INFINITY

/**
 * Writes into one of the phone's databases. If there is no room, copies of files that lie on a server are removed, and
 * it writes again.
 */
export async function withRoom<T>(write: () => Promise<T>): Promise<T> {
  for (;;) {
    try {
      return await write()
    } catch (error) {
      if (!isOutOfRoom(error)) throw error
      if (await storedFiles.dropCopies().catch(() => false)) droppedAt = performance.now()
      if (performance.now() - droppedAt > FREED_MS) throw error
      await pause(TRY_EVERY_MS)
    }
  }
}
