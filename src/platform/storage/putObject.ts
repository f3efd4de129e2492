import { unlessStalled } from '../files/unlessStalled'
import { uploadClient } from '../files/uploadClient'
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
  const client = await uploadClient()
  // The signature covers the content type. Some browsers send the file's own type instead of the header, so the file
  // gets the signed one.
  const body = file.slice(0, file.size, headers['content-type'])
  const sending = unlessStalled({ signal }, (end, moved) =>
    client.put<string>(url, body, {
      headers: signRequest('PUT', bucket, key, headers, credentials),
      signal: end,
      responseType: 'text',
      validateStatus: () => true,
      onUploadProgress({ loaded, total }) {
        moved()
        onProgress?.(loaded, total ?? file.size)
      },
    }),
  )
  const { status, data } = await sending.catch((error) => {
    // The client's own errors contain the credentials: only the message is passed on.
    throw client.isAxiosError(error) ? new Error(error.message) : error
  })
  if (status > 299) throw new Refusal(/<Code>([^<]*)<\/Code>/.exec(data)?.[1] ?? `HTTP ${status}`)
}
