import { settings } from '@/settings'

/** The address of a message's picture, sound, video or file on the messaging server, whatever host it was sent with. */
export function buildAbsoluteUrl(url: string): string {
  const root = settings.imApiUrl.replace(/\/api\/?$/, '')
  if (!url || !root) return url
  const { pathname, search, hash } = new URL(url, `${root}/`)
  return `${root.replace(/\/$/, '')}${pathname}${search}${hash}`
}
