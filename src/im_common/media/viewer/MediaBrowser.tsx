import { nav } from '@/platform/navigation'
import type { MediaSource } from './MediaSource'
import { Viewer } from './Viewer'
import { ViewerState } from './ViewerState'
import { browserLook } from './viewerLook'

interface Options {
  sources: MediaSource[]
  initialIndex?: number
  /** Told of each page that comes into view. */
  onAutoPlay?: (index: number) => void
  onLongPress?: (index: number) => void
}

/** The full-screen viewer of a chat's pictures and videos. */
export const MediaBrowser = {
  /** Ends when the viewer is closed. */
  open(options: Options): Promise<void> {
    const viewer = new ViewerState({ ...options, look: browserLook })
    return nav.show<void>((_, entry) => <Viewer viewer={viewer} entry={entry} hasCloseButton />, {
      kind: 'cover',
    })
  },
}
