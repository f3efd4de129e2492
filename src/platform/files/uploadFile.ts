interface Options {
  method: 'POST' | 'PUT'
  headers: Record<string, string>
  signal: AbortSignal
  /** Gets the number of bytes that have left the phone, again and again. */
  onProgress: (sent: number) => void
}

/**
 * Sends a file and resolves to the server's answer, whatever its status. `fetch` can't do it: it doesn't tell how much
 * it has sent.
 */
export const uploadFile = (url: string, file: Blob, { method, headers, signal, onProgress }: Options) =>
  new Promise<{ status: number; text: string }>((resolve, reject) => {
    signal.throwIfAborted()
    const request = new XMLHttpRequest()
    request.open(method, url)
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    request.upload.onprogress = ({ loaded }) => onProgress(loaded)
    request.onload = () => resolve({ status: request.status, text: request.responseText })
    request.onerror = () => reject(new Error('Network Error'))
    request.onabort = () => reject(signal.reason)
    signal.addEventListener('abort', () => request.abort())
    request.send(file)
  })
