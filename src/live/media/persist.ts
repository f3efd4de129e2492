import { pauseForNetwork } from '@/platform/connectivity/pauseForNetwork'
import { MeetingLog } from '../log/MeetingLog'

const AGAIN_AFTER_MS = 2000

const log = MeetingLog.from('SRS')

/** Repeats `work` until it succeeds or `signal` aborts: a lost network comes back at some time. */
export async function persist(work: () => Promise<void>, signal: AbortSignal) {
  while (!signal.aborted) {
    try {
      return await work()
    } catch (error) {
      if (signal.aborted) return
      log(`Media connection failed: ${(error as Error).message}`)
      await pauseForNetwork(AGAIN_AFTER_MS, signal)
    }
  }
}
