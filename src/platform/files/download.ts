import { unlessStalled } from './unlessStalled'

/** `total` is -1 while the length isn't known. */
export type OnProgress = (received: number, total: number) => void

interface Options {
  headers?: Record<string, string>
  onProgress?: OnProgress
  signal?: AbortSignal
  /** The download fails if no byte has arrived for so many ms. */
  idleMs?: number
}

/**
 * Fetches a whole file. If the connection breaks off or stalls, or if bytes are missing at the end, the download
 * fails: nobody gets half a file.
 */
export const download = (url: string, { headers, onProgress, signal, idleMs }: Options = {}) =>
  unlessStalled({ signal, idleMs }, async (end, moved) => {
    const answer = await fetch(url, { headers, signal: end })
    if (!answer.ok || !answer.body) throw new Error(`HTTP ${answer.status}`)
    const length = answer.headers.has('content-encoding') ? null : answer.headers.get('content-length')
    const total = length ? Number(length) : -1
    const pieces: Uint8Array<ArrayBuffer>[] = []
    let received = 0
    const reader = answer.body.getReader()
    for (let next = await reader.read(); !next.done; next = await reader.read()) {
      moved()
      pieces.push(next.value)
      received += next.value.length
      onProgress?.(received, total)
    }
    if (total >= 0 && received !== total) throw new Error(`${received} of ${total} bytes came`)
    return new Blob(pieces, { type: answer.headers.get('content-type')?.split(';')[0] ?? '' })
  })
