import { extensionOf } from '../../files/fileName'
import { endingOf } from '../../files/mimeType'
import { uploadFile } from '../../files/uploadFile'
import { pause } from '../../time/pause'
import { ErrorCode, MAX_FILE_BYTES } from '../codes'
import { ImError } from '../ImError'
import type { Session } from '../Session'

/** The upload fails if no byte has moved for so many ms, or if an attempt has brought it no further in this time. */
const PATIENCE_MS = 30_000
const RETRY_MS = 1000

interface Upload {
  /** Its token may be renewed while the file is on its way. */
  session: Pick<Session, 'apiAddr' | 'token' | 'doubt'>
  file: File
  /** The name whose ending the file's address gets. Without it the file's own name is used. */
  name?: string
  /** Aborts when the session ends, and with it the upload. */
  life: AbortSignal
}

/** Brings a file to the server, in as many attempts as it takes while there is progress. Gives its address. */
export async function upload({ session, file, name = file.name, life }: Upload): Promise<string> {
  if (file.size > MAX_FILE_BYTES) throw new ImError(ErrorCode.tooLarge)
  const { apiAddr } = session
  const extension = extensionOf(name) || endingOf(file.type)
  const address = `${apiAddr}/object${extension ? `?extension=${encodeURIComponent(extension)}` : ''}`
  const ending = new AbortController()
  const stop = () => ending.abort()
  life.addEventListener('abort', stop)
  let timer = setTimeout(stop, PATIENCE_MS)
  /** How much of the file the best attempt has sent, and when it got there. */
  let [furthest, reachedAt] = [0, Date.now()]
  try {
    while (!ending.signal.aborted && !life.aborted) {
      // Each attempt begins with the first byte again.
      let sent = 0
      const { token } = session
      try {
        const { status, text } = await uploadFile(address, file, {
          method: 'POST',
          headers: { token, 'content-type': 'application/octet-stream' },
          signal: ending.signal,
          onProgress(now) {
            if (now <= sent) return
            sent = now
            if (sent > furthest) [furthest, reachedAt] = [sent, Date.now()]
            clearTimeout(timer)
            timer = setTimeout(stop, PATIENCE_MS)
          },
        })
        if (status >= 500) throw new Error(`HTTP ${status}`)
        if (status === 401) {
          session.doubt(token)
          while (session.token === token && !ending.signal.aborted) await pause(RETRY_MS)
          continue
        }
        if (status > 299) throw new ImError(ErrorCode.badArguments)
        return apiAddr.replace(/\/api\/?$/, '') + JSON.parse(text).url
      } catch (error) {
        if (error instanceof ImError) throw error
        if (Date.now() - reachedAt > PATIENCE_MS) break
        await pause(RETRY_MS)
      }
    }
  } finally {
    clearTimeout(timer)
    life.removeEventListener('abort', stop)
  }
  throw new ImError(life.aborted ? ErrorCode.notLoggedIn : ErrorCode.noLink)
}
