import { isWantOfRoom } from '../state/isWantOfRoom'
import { storedFiles } from './storedFiles'

/**
 * Writes into one of the phone's databases. Where there is no room, the copies of files that lie on a server give way, and
 * it is written once more.
 */
export async function withRoom<T>(write: () => Promise<T>): Promise<T> {
  try {
    return await write()
  } catch (error) {
    if (!isWantOfRoom(error) || !(await storedFiles.dropCopies().catch(() => false))) throw error
    return write()
  }
}
