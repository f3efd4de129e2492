import type { MediaSource } from '@/x_app_design/media/viewer/MediaSource'
import { ResourceUrlUtil } from './ResourceUrlUtil'

/** The same medium, at the messaging server's address of today. */
export const absoluteSource = (source: MediaSource): MediaSource => ({
  ...source,
  url: ResourceUrlUtil.buildAbsoluteUrl(source.url),
  thumbnail: ResourceUrlUtil.buildAbsoluteUrl(source.thumbnail),
})
