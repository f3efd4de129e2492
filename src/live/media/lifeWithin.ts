/** A new controller that aborts with `signal` at the latest. */
export function lifeWithin(signal: AbortSignal): AbortController {
  signal.throwIfAborted()
  const life = new AbortController()
  signal.addEventListener('abort', () => life.abort(signal.reason), { signal: life.signal })
  return life
}
