import { extensionOf } from '@/platform/files'
import { buildAbsoluteUrl } from './buildAbsoluteUrl'

/** The address of a picture made small for a chat; a moving one stays whole. */
export function adjustThumbnailAbsoluteString(url: string): string {
  const [address] = buildAbsoluteUrl(url).split('?')
  return extensionOf(address) === 'gif' ? address : `${address}?height=960&width=960&type=image`
}
