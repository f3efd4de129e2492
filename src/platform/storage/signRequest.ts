import { hmac } from '@noble/hashes/hmac.js'
import { sha1 } from '@noble/hashes/legacy.js'
import { utf8ToBytes } from '@noble/hashes/utils.js'
import { serverTime } from '../time/serverTime'

export interface StorageCredentials {
  keyId: string
  keySecret: string
  securityToken: string
}

/**
 * Signs a request to the object storage by its published rules for headers. A page can't set `Date`, so the
 * time goes by `x-oss-date`.
 */
export function signRequest(
  method: 'PUT' | 'GET',
  bucket: string,
  key: string,
  headers: Record<string, string>,
  { keyId, keySecret, securityToken }: StorageCredentials,
): Record<string, string> {
  const date = new Date(serverTime.now).toUTCString()
  const all: Record<string, string> = {
    ...headers,
    'x-oss-date': date,
    'x-oss-security-token': securityToken,
  }
  const own = Object.keys(all)
    .filter((name) => name.startsWith('x-oss-'))
    .sort()
    .map((name) => `${name}:${all[name]!.trim()}\n`)
    .join('')
  const text = `${method}\n${all['content-md5'] ?? ''}\n${all['content-type'] ?? ''}\n${date}\n${own}/${bucket}/${key}`
  const signature = hmac(sha1, utf8ToBytes(keySecret), utf8ToBytes(text))
  return { ...all, authorization: `OSS ${keyId}:${btoa(String.fromCharCode(...signature))}` }
}
