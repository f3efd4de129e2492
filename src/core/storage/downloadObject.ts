import { download, type OnProgress } from '@/platform/files'
import { signRequest } from '@/platform/storage/signRequest'
import { settings } from '@/settings'
import { storageAccess } from './storageAccess'

interface Options {
  onProgress?: OnProgress
  signal?: AbortSignal
}

/** Fetches a file that lies in the operator's object storage, by its address there. */
export async function downloadObject(address: string, options: Options): Promise<Blob> {
  const { bucket, urlOf, credentials } = await storageAccess({ signal: options.signal })
  // Some addresses have the key's slashes encoded.
  const key = address.replaceAll(urlOf(''), '').replaceAll('%2F', '/')
  const url = urlOf(key)
  // In an open network anybody could put another file in its place.
  if (!url.startsWith('https:') && new URL(url).origin !== settings.origin) throw new Error('Not encrypted')
  return download(url, { ...options, headers: signRequest('GET', bucket, key, {}, credentials) })
}
