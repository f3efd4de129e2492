import type { MediaKind } from './Publication'
import { tracksUntil } from './tracksUntil'

/**
 * The microphone or a camera, running until `signal` ends or somebody stops it. Fails with a `NotAllowedError` if the
 * person refuses it, and with a `NotFoundError` if the phone has none.
 */
export async function openTrack(
  kind: MediaKind,
  constraints: MediaTrackConstraints,
  signal: AbortSignal,
): Promise<MediaStreamTrack> {
  // Browsers hide both from pages that came unencrypted.
  if (!navigator.mediaDevices) throw new DOMException('No media devices here', 'NotAllowedError')
  const stream = await navigator.mediaDevices.getUserMedia({ [kind]: constraints })
  const [track] = tracksUntil(signal, stream)
  if (!track) throw new DOMException('The device gives no track', 'NotFoundError')
  return track
}
