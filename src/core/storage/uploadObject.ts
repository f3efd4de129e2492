import { md5Of, mimeTypeOf } from '@/platform/files'
import { endingOf } from '@/platform/files/mimeType'
import { putObject } from '@/platform/storage/putObject'
import { storageAccess } from './storageAccess'

interface UploadOptions {
  /** Gets the number of bytes sent so far. */
  onProgress?: (sent: number) => void
  signal?: AbortSignal
  /** The storage's own headers. */
  headers?: Record<string, string>
}

/**
 * Puts a file into the operator's object storage under `key` and answers its address, readable at once. Fails
 * without telling the user.
 */
export async function uploadObject(file: Blob, key: string, options: UploadOptions = {}): Promise<string> {
  const { onProgress, signal, headers } = options
  const { bucket, urlOf, credentials } = await storageAccess({ quiet: true, signal })
  const url = urlOf(key)
  await putObject({
    url,
    bucket,
    key,
    file,
    headers: { 'content-type': mimeTypeOf(key) ?? 'application/octet-stream', ...headers },
    credentials,
    onProgress,
    signal,
  })
  return url
}

/** Uploads into the folder of `owner` under a name made of the file's bytes: the same file has one address. */
export async function uploadByContent(file: File, owner: string, options?: UploadOptions): Promise<string> {
  const extension = /\.(\w+)[^.]*$/.exec(file.name)?.[1] ?? endingOf(file.type) ?? 'bin'
  return uploadObject(file, `${owner}/${await md5Of(file)}.${extension}`, {
    ...options,
    headers: {
      'x-oss-forbid-overwrite': 'false',
      'x-oss-object-acl': 'default',
      'x-oss-storage-class': 'Standard',
    },
  })
}
