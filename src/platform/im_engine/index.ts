import { createImEngine } from './createImEngine'

export type { ImEngine, Page } from './ImEngine'
export { ImError } from './ImError'
export type { ImEvents } from './ImEvents'
export { createImEngine }

/** The application's one messaging engine. */
export const imEngine = createImEngine({
  indexedDB: globalThis.indexedDB,
  WebSocket: globalThis.WebSocket,
  locks: globalThis.navigator?.locks,
})
