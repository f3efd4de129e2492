import { observable } from 'mobx'
import type { MediaSource } from './MediaSource'
import { browserLook, type ViewerLook } from './viewerLook'

export interface ViewerOptions {
  sources: MediaSource[]
  initialIndex?: number
  look?: ViewerLook
  onLongPress?: (index: number) => void
}

/** The pages of an open viewer. */
export class ViewerState {
  @observable accessor index: number

  readonly look: ViewerLook

  constructor(readonly options: ViewerOptions) {
    const { sources, initialIndex = 0, look = browserLook } = options
    this.look = look
    this.index = Math.max(0, Math.min(initialIndex, sources.length - 1))
  }

  get source(): MediaSource | undefined {
    return this.options.sources[this.index]
  }

  /** The key of the view that the current page came out of. */
  get heroTag() {
    return this.source?.heroTag ?? this.source?.thumbnail
  }
}
