import { when as reached } from 'mobx'

const PATIENCE_MS = 30_000
// Kept here, because a test may replace them with a clock of its own.
const { setTimeout, clearTimeout } = globalThis

/**
 * Waits like MobX's `when`. If the condition never comes true, the test fails at the line that waits, with the
 * condition in the message.
 */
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
