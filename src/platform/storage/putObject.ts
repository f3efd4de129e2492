import axios, { isAxiosError } from 'axios'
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
export async function putObject({
  url,
  bucket,
  key,
  file,
  headers,
  credentials,
  onProgress,
  signal,
}: PutOptions) {
  try {
    await axios.put(url, file, {
      headers: signRequest('PUT', bucket, key, headers, credentials),
      signal,
      responseType: 'text',
      onUploadProgress: ({ loaded, total }) => onProgress?.(loaded, total ?? file.size),
    })
  } catch (error) {
    if (!isAxiosError(error) || !error.response) throw error
    const { status, data } = error.response
    const code = /<Code>([^<]*)<\/Code>/.exec(String(data))?.[1]
    // The request itself carries the credentials: only the answer is told.
    throw new Error(code ?? `HTTP ${status}`)
  }
}
