import { nav } from '@/platform/navigation'
import type { MediaSource } from './MediaSource'
import { Viewer } from './Viewer'
import { ViewerState } from './ViewerState'
import { previewLook } from './viewerLook'

interface Options {
  pictures: MediaSource[]
  index?: number
  /** Gets the address of the picture in view. */
  onLongPress?: (url: string) => void
}

/** The lighter full-screen view of pictures that have an address: an avatar, a card's picture. */
export const ChatPicturePreview = {
  /** Ends when the preview is closed. */
  open({ pictures, index, onLongPress }: Options): Promise<void> {
    const viewer = new ViewerState({
      sources: pictures,
      initialIndex: index,
      look: previewLook,
      onLongPress: (at) => onLongPress?.(pictures[at].url!),
    })
    return nav.show<void>((_, entry) => <Viewer viewer={viewer} entry={entry} />, { kind: 'cover' })
  },
}
