import { resourceUrls } from '@/core/messaging/resourceUrls'
import type { MediaSource } from '@/design/media/viewer/MediaSource'

/** The same picture or video with absolute addresses, built with the messaging server's present address. */
export const absoluteSource = (source: MediaSource): MediaSource => ({
  ...source,
  url: resourceUrls.buildAbsoluteUrl(source.url),
  thumbnail: resourceUrls.buildAbsoluteUrl(source.thumbnail),
})
