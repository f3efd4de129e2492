import { reaction } from 'mobx'
import { pause } from '../time/pause'
import { connectivity } from './connectivity'

/**
 * Waits before something is tried again. The wait ends early if the phone has connected to another network, or with
 * `signal`.
 */
export async function pauseForNetwork(ms: number, signal: AbortSignal) {
  const waiting = new AbortController()
  const end = () => waiting.abort()
  signal.addEventListener('abort', end, { signal: waiting.signal })
  reaction(
    () => connectivity.type,
    () => connectivity.isOnline && end(),
    { signal: waiting.signal },
  )
  await pause(ms, waiting.signal)
  end()
}
