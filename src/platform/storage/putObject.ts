import axios, { isAxiosError } from 'axios'
import { unlessStalled } from '../files/unlessStalled'
import { type StorageCredentials, signRequest } from './signRequest'

interface PutOptions {
  /** The object's own address. */
  url: string
  bucket: string
  /** A path inside the bucket, without a leading slash. */
  key: string
  file: Blob
  /** Content type, access and storage class. */
  headers: Record<string, string>
  credentials: StorageCredentials
  onProgress?: (sent: number, total: number) => void
  signal?: AbortSignal
}

/** Writes one object to the storage. Fails with the storage's own words when it refuses. */
export async function putObject(options: PutOptions) {
  try {
    await send(options)
  } catch (error) {
    if (!isAxiosError(error) || error.response || options.signal?.aborted) throw refusalOf(error)
    // Cut off on the way, or only the answer was lost: then the object is there when it is sent again.
    await send(options).catch((second) => {
      if (refusalOf(second).message !== 'FileAlreadyExists') throw refusalOf(second)
    })
  }
}

function send({ url, bucket, key, file, headers, credentials, onProgress, signal }: PutOptions) {
  // The type is signed, and some clients send the file's own in place of the header.
  const body = file.slice(0, file.size, headers['content-type'])
  return unlessStalled({ signal }, (end, moved) =>
    axios.put(url, body, {
      headers: signRequest('PUT', bucket, key, headers, credentials),
      signal: end,
      responseType: 'text',
      onUploadProgress({ loaded, total }) {
        moved()
        onProgress?.(loaded, total ?? file.size)
      },
    }),
  )
}

/** The request itself carries the credentials: only the answer is told. */
function refusalOf(error: unknown): Error {
  if (!isAxiosError(error)) return error as Error
  if (!error.response) return new Error(error.message)
  const { status, data } = error.response
  return new Error(/<Code>([^<]*)<\/Code>/.exec(String(data))?.[1] ?? `HTTP ${status}`)
}
