import { setMaxListeners } from 'node:events'
import { vi } from 'vitest'
import '@/platform/state/configure'
import { FetchingRequest } from './FetchingRequest'

Object.assign(globalThis, { XMLHttpRequest: FetchingRequest })

// Everything that a page begins listens to one signal. Node.js would warn of so many listeners.
setMaxListeners(0)

// Newer versions of Node.js have these too: a `navigator` that speaks the machine's language, a `localStorage` that is
// empty and warns. The phones of the tests have neither, unless a test gives them one.
for (const name of ['navigator', 'localStorage']) Reflect.deleteProperty(globalThis, name)

// How long `expect.poll` waits. The default of one second is too short on a busy machine.
const PATIENCE_MS = 30_000
const { waitFor, waitUntil } = vi
vi.waitFor = (act, options) => waitFor(act, patient(options))
// "Timed out in waitUntil!" alone doesn't say for what.
vi.waitUntil = async (act, options) => {
  const failure = new Error(`This never came true: ${act}`)
  Error.captureStackTrace(failure, vi.waitUntil)
  return waitUntil(act, patient(options)).catch((error) => {
    throw /^Timed out/.test(error.message) ? failure : error
  })
}

const patient = (options: number | { timeout?: number; interval?: number } = {}) =>
  typeof options === 'number' ? options : { timeout: PATIENCE_MS, ...options }
