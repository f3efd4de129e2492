import { resourceUrls } from '@/core/messaging/resourceUrls'
import { openViewer } from '@/design/media/viewer/openViewer'
import type { ViewerOptions } from '@/design/media/viewer/ViewerState'

/** The full-screen viewer for what lies on the messaging server. Resolves when it is closed. */
export const openChatViewer = ({ sources, ...options }: Omit<ViewerOptions, 'look'>) =>
  openViewer({
    ...options,
    sources: sources.map((source) => ({
      ...source,
      url: resourceUrls.buildAbsoluteUrl(source.url),
      thumbnail: resourceUrls.buildAbsoluteUrl(source.thumbnail),
    })),
  })
