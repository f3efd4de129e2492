import { resourceUrls } from '@/core/messaging/resourceUrls'
import type { MediaSource } from '@/design/media/viewer/MediaSource'

/** The same medium, at the messaging server's address of today. */
export const absoluteSource = (source: MediaSource): MediaSource => ({
  ...source,
  url: resourceUrls.buildAbsoluteUrl(source.url),
  thumbnail: resourceUrls.buildAbsoluteUrl(source.thumbnail),
})
