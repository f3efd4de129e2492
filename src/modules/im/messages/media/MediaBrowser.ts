import { openViewer } from '@/design/media/viewer/openViewer'
import type { ViewerOptions } from '@/design/media/viewer/ViewerState'
import { absoluteSource } from './absoluteSource'

/** The full-screen viewer of a chat's pictures and videos. */
export const MediaBrowser = {
  /** Resolves when the viewer is closed. */
  open: ({ sources, ...options }: Omit<ViewerOptions, 'look'>) =>
    openViewer({ ...options, sources: sources.map(absoluteSource) }),
}
