/** The part of the browser's `XMLHttpRequest` that uploads use, built on `fetch`: Node.js has none. */
export class FetchingRequest {
  onload?: () => void
  onerror?: () => void
  onabort?: () => void
  readonly upload: { onprogress?: (event: { loaded: number }) => void } = {}
  status = 0
  responseText = ''
  /**
   * A signal stays aborted, so after `abort` this instance can't send again.
   */
  private readonly life = new AbortController()
  private readonly headers: Record<string, string> = {}
  private method = ''
  private url = ''

  open(method: string, url: string) {
    Object.assign(this, { method, url })
  }

  setRequestHeader(name: string, value: string) {
    this.headers[name] = value
  }

  async send(body: Blob) {
    const { method, headers } = this
    const { signal } = this.life
    try {
      const answer = await fetch(this.url, { method, headers, body, signal })
      this.responseText = await answer.text()
      this.status = answer.status
    } catch {
      // `fetch` rejects when the connection fails or the signal aborts, but not for a status such
      // as 500, which goes on to `onload`.
      return signal.aborted ? this.onabort?.() : this.onerror?.()
    }
    // Progress is told once, with the full size, when the answer has already arrived.
    this.upload.onprogress?.({ loaded: body.size })
    this.onload?.()
  }

  abort() {
    this.life.abort()
  }
}
