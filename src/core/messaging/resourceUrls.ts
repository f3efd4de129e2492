import { extensionOf } from '@/platform/files'
import { settings } from '@/settings'

/** Where the messaging server keeps the pictures, sounds, videos and files of messages. */
export const resourceUrls = {
  /** The address on the server of today, whatever host the message names; empty for what can't be one. */
  buildAbsoluteUrl<Url extends string | null | undefined>(url: Url): Url {
    const root = settings.imApiUrl.replace(/\/api\/?$/, '').replace(/\/$/, '')
    if (!url || !root) return url
    try {
      const home = new URL(`${root}/`)
      const { pathname, search, hash } = new URL(url, home)
      // The server's own path may stand in the address already.
      const path = pathname.startsWith(home.pathname) ? pathname.slice(home.pathname.length - 1) : pathname
      return `${root}${path}${search}${hash}` as Url
    } catch {
      // Anybody may have written it.
      return '' as Url
    }
  },

  /** The address of the picture made small for a chat; a moving one stays whole. */
  adjustThumbnailAbsoluteString(url = ''): string {
    const [address] = resourceUrls.buildAbsoluteUrl(url).split('?')
    if (!address) return ''
    return extensionOf(address) === 'gif' ? address : `${address}?height=960&width=960&type=image`
  },
}
