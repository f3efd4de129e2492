import { createStore, type UseStore } from 'idb-keyval'
import { isOutOfRoom } from './isOutOfRoom'

/**
 * A table of the browser's database. Phones cut the connection to it now and then, above all in the background: what
 * fails is tried once more, over a new connection.
 */
export function steadyStore(name: string, table: string): UseStore {
  let store = createStore(name, table)
  return (mode, work) =>
    store(mode, work).catch((error) => {
      // A second try would find no more room than the first.
      if (isOutOfRoom(error)) throw error
      store = createStore(name, table)
      return store(mode, work)
    })
}
