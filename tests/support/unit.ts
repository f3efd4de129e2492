import { setMaxListeners } from 'node:events'
import { vi } from 'vitest'
import '@/platform/state/configure'

// One signal ends all that a page has begun: more than Node.js takes for sound.
setMaxListeners(0)

// As long as `expect.poll` waits: the second that is usual passes on a busy machine before anything has happened.
const PATIENCE_MS = 30_000
const { waitFor, waitUntil } = vi
vi.waitFor = (act, options) => waitFor(act, patient(options))
vi.waitUntil = (act, options) => waitUntil(act, patient(options))

const patient = (options: number | { timeout?: number; interval?: number } = {}) =>
  typeof options === 'number' ? options : { timeout: PATIENCE_MS, ...options }
