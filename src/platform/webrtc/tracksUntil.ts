/**
 * The tracks of a stream that the user has allowed. They stop when `signal` aborts, or at once if it has aborted while
 * the user was being asked.
 */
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
