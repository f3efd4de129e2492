/** `total` is -1 while the length isn't known. */
export type OnProgress = (received: number, total: number) => void

interface Options {
  onProgress?: OnProgress
  signal?: AbortSignal
  /** Given up after this long without a byte. */
  idleMs?: number
}

/** Fetches a file whole. One that breaks off, stalls or comes short fails: there is never half a file. */
export async function download(url: string, { onProgress, signal, idleMs = 30_000 }: Options = {}) {
  const end = new AbortController()
  const leave = () => end.abort(signal?.reason)
  signal?.addEventListener('abort', leave)
  let timer: ReturnType<typeof setTimeout> | undefined
  const wait = () => {
    clearTimeout(timer)
    timer = setTimeout(() => end.abort(new Error('The download stalled')), idleMs)
  }
  wait()
  try {
    signal?.throwIfAborted()
    const answer = await fetch(url, { signal: end.signal })
    if (!answer.ok || !answer.body) throw new Error(`HTTP ${answer.status}`)
    const length = answer.headers.has('content-encoding') ? null : answer.headers.get('content-length')
    const total = length ? Number(length) : -1
    const pieces: Uint8Array<ArrayBuffer>[] = []
    let received = 0
    const reader = answer.body.getReader()
    for (let next = await reader.read(); !next.done; next = await reader.read()) {
      wait()
      pieces.push(next.value)
      received += next.value.length
      onProgress?.(received, total)
    }
    if (total >= 0 && received !== total) throw new Error(`${received} of ${total} bytes came`)
    return new Blob(pieces, { type: answer.headers.get('content-type')?.split(';')[0] ?? '' })
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', leave)
  }
}
