import type { MediaSource } from '@/design/media/viewer/MediaSource'
import { openViewer } from '@/design/media/viewer/openViewer'
import { previewLook } from '@/design/media/viewer/viewerLook'

interface Options {
  pictures: MediaSource[]
  index?: number
  /** Gets the address of the picture in view. */
  onLongPress?: (url: string) => void
}

/** The lighter full-screen view of pictures that have an address: an avatar, a card's picture. */
export const ChatPicturePreview = {
  /** Ends when the preview is closed. */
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
