import { extensionOf } from '@/platform/files'
import { settings } from '@/settings'

/** Where the messaging server keeps the pictures, sounds, videos and files of messages. */
export const ResourceUrlUtil = {
  /** The address on the server of today, whatever host the message names. */
  buildAbsoluteUrl<Url extends string | null | undefined>(url: Url): Url {
    const root = settings.imApiUrl.replace(/\/api\/?$/, '').replace(/\/$/, '')
    if (!url || !root) return url
    const { pathname, search, hash } = new URL(url, `${root}/`)
    return `${root}${pathname}${search}${hash}` as Url
  },

  /** The address of the picture made small for a chat; a moving one stays whole. */
  adjustThumbnailAbsoluteString(url: string): string {
    const [address] = ResourceUrlUtil.buildAbsoluteUrl(url).split('?')
    return extensionOf(address) === 'gif' ? address : `${address}?height=960&width=960&type=image`
  },
}
