interface Options {
  signal?: AbortSignal
  /** Given up after this long without a byte. */
  idleMs?: number
}

/** Ends a transfer with its caller's signal, and when nothing has `moved` for too long. */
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
