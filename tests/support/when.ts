import { when as reached } from 'mobx'

const PATIENCE_MS = 30_000
// A test may hold its own clock.
const { setTimeout, clearTimeout } = globalThis

/** As MobX's `when`. What never comes fails at the line that waits for it, and is named there. */
export async function when(isReached: () => boolean): Promise<void> {
  const failure = new Error(`This never came true: ${isReached}`)
  Error.captureStackTrace(failure, when)
  const waiting = new AbortController()
  const timer = setTimeout(() => waiting.abort(), PATIENCE_MS)
  try {
    await reached(isReached, { signal: waiting.signal })
  } catch (error) {
    throw waiting.signal.aborted ? failure : error
  } finally {
    clearTimeout(timer)
  }
}
