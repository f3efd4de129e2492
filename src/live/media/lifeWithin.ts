/** An end of its own, which comes with the other's at the latest. */
export function lifeWithin(signal: AbortSignal): AbortController {
  signal.throwIfAborted()
  const life = new AbortController()
  signal.addEventListener('abort', () => life.abort(signal.reason), { signal: life.signal })
  return life
}
