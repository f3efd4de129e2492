import { pause } from '@/platform/time/pause'

const AGAIN_AFTER_MS = 2000

/** Tries until it has worked once or `signal` ends: a network that has gone comes back some time. */
export async function persist(work: () => Promise<void>, signal: AbortSignal) {
  while (!signal.aborted) {
    try {
      return await work()
    } catch {
      await pause(AGAIN_AFTER_MS, signal)
    }
  }
}
