import type { MediaKind } from './Publication'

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
  const [track] = stream.getTracks()
  if (!track) throw new DOMException('The device gives no track', 'NotFoundError')
  const stop = () => track.stop()
  // Left while the person was being asked.
  if (signal.aborted) stop()
  signal.throwIfAborted()
  signal.addEventListener('abort', stop)
  return track
}
