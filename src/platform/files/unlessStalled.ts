interface Options {
  signal?: AbortSignal
  /** The transfer fails if no byte has moved for so many ms. */
  idleMs?: number
}

/**
 * Runs a transfer that ends with its caller's signal, or when it has stalled. The transfer calls `moved` for each
 * piece.
 */
export async function unlessStalled<T>(
  { signal, idleMs = 30_000 }: Options,
  transfer: (end: AbortSignal, moved: () => void) => Promise<T>,
): Promise<T> {
  const end = new AbortController()
  const leave = () => end.abort(signal?.reason)
  signal?.addEventListener('abort', leave)
  let timer: ReturnType<typeof setTimeout> | undefined
  const wait = () => {
    clearTimeout(timer)
    timer = setTimeout(() => end.abort(new Error('The transfer stalled')), idleMs)
  }
  wait()
  try {
    signal?.throwIfAborted()
    return await transfer(end.signal, wait)
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', leave)
  }
}
