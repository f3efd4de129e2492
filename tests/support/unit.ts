import { setMaxListeners } from 'node:events'
import { vi } from 'vitest'
import '@/platform/state/configure'

// Everything that a page begins listens to one signal. Node.js would warn of so many listeners.
setMaxListeners(0)

// How long `expect.poll` waits. The default of one second is too short on a busy machine.
const PATIENCE_MS = 30_000
const { waitFor, waitUntil } = vi
vi.waitFor = (act, options) => waitFor(act, patient(options))
vi.waitUntil = (act, options) => waitUntil(act, patient(options))

const patient = (options: number | { timeout?: number; interval?: number } = {}) =>
  typeof options === 'number' ? options : { timeout: PATIENCE_MS, ...options }
