import { tracksUntil } from './tracksUntil'

/**
 * A picture of what the phone's screen shows. It runs until `signal` ends, or until the user ends it in the system's
 * own bar. Fails if they refuse it, and where the browser can't, as on phones so far. Call it at the tap itself:
 * browsers ask for one.
 */
export async function openScreen(
  video: MediaTrackConstraints,
  signal: AbortSignal,
): Promise<MediaStreamTrack> {
  if (!navigator.mediaDevices?.getDisplayMedia)
    throw new DOMException('This browser shares no screen', 'NotSupportedError')
  const [track] = tracksUntil(signal, await navigator.mediaDevices.getDisplayMedia({ video }))
  return track!
}
