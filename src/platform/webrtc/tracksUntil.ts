/** What the person has allowed, running until `signal` ends: not at all if he has left while he was being asked. */
export function tracksUntil(signal: AbortSignal, stream: MediaStream): MediaStreamTrack[] {
  const tracks = stream.getTracks()
  const stop = () => {
    for (const track of tracks) track.stop()
  }
  if (signal.aborted) stop()
  signal.throwIfAborted()
  signal.addEventListener('abort', stop)
  return tracks
}
