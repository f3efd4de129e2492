import { createImEngine } from './createImEngine'

export type { ImEngine, SearchResultItem } from './ImEngine'
export { ImError } from './ImError'
export type { ImEvents } from './ImEvents'
export { isLater } from './store/ranges'
export { createImEngine }

/** The application's one messaging engine. */
export const imEngine = createImEngine({
  // Looked up when they are needed: tests in Node supply them later.
  get indexedDB() {
    return globalThis.indexedDB
  },
  get WebSocket() {
    return globalThis.WebSocket
  },
  get locks() {
    return globalThis.navigator?.locks
  },
})
