import type { MediaKind } from './Publication'
import { tracksUntil } from './tracksUntil'

/**
 * What the phone's screen shows, and what the phone plays if that is asked for and its system gives it away. It runs
 * until `signal` ends, or until the user ends it in the system's own bar. Fails if they refuse it, and where the
 * browser can't, as on phones so far. Call it at the tap itself: browsers ask for one.
 */
export async function openScreen(
  constraints: DisplayMediaStreamOptions,
  signal: AbortSignal,
): Promise<Partial<Record<MediaKind, MediaStreamTrack>>> {
  if (!navigator.mediaDevices?.getDisplayMedia)
    throw new DOMException('This browser shares no screen', 'NotSupportedError')
  const tracks = tracksUntil(signal, await navigator.mediaDevices.getDisplayMedia(constraints))
  return Object.fromEntries(tracks.map((track) => [track.kind, track]))
}
