import type { MediaSource } from '@/design/media/viewer/MediaSource'
import { openViewer } from '@/design/media/viewer/openViewer'
import { previewLook } from '@/design/media/viewer/viewerLook'

interface Options {
  pictures: MediaSource[]
  index?: number
  /** Runs at a long press, with the address of the visible picture. */
  onLongPress?: (url: string) => void
}

/** The simpler full-screen viewer, for pictures that have only an address: an avatar, a card's picture. */
export const ChatPicturePreview = {
  /** Resolves when the viewer is closed. */
  open: ({ pictures, index, onLongPress }: Options) =>
    openViewer({
      sources: pictures,
      initialIndex: index,
      look: previewLook,
      onLongPress(at) {
        const url = pictures[at]?.url
        if (url) onLongPress?.(url)
      },
    }),
}
