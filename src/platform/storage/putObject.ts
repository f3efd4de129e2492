import { unlessStalled } from '../files/unlessStalled'
import { uploadFile } from '../files/uploadFile'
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
  /** Gets the number of bytes sent so far. */
  onProgress?: (sent: number) => void
  signal?: AbortSignal
}

/** The storage has answered no. */
class Refusal extends Error {}

/** Writes one object to the storage. Fails with the storage's own words when it refuses. */
export async function putObject(options: PutOptions) {
  try {
    await send(options)
  } catch (error) {
    if (error instanceof Refusal || options.signal?.aborted) throw error
    // The upload broke off, or only its answer was lost. In the second case the storage says that the object exists
    // already.
    await send(options).catch((second) => {
      if (second.message !== 'FileAlreadyExists') throw second
    })
  }
}

async function send({ url, bucket, key, file, headers, credentials, onProgress, signal }: PutOptions) {
  // The signature covers the content type. Some browsers send the file's own type instead of the header, so the file
  // gets the signed one.
  const body = file.slice(0, file.size, headers['content-type'])
  const { status, text } = await unlessStalled({ signal }, (end, moved) =>
    uploadFile(url, body, {
      method: 'PUT',
      headers: signRequest('PUT', bucket, key, headers, credentials),
      signal: end,
      onProgress(sent) {
        moved()
        onProgress?.(sent)
      },
    }),
  )
  if (status > 299) throw new Refusal(/<Code>([^<]*)<\/Code>/.exec(text)?.[1] ?? `HTTP ${status}`)
}
