import { computed, observable } from 'mobx'
import { playable } from './playable'
import { SoundPlayer } from './SoundPlayer'

/**
 * A player with a picture. `VideoSurface` shows it; it may be loaded before and moved to another page while it plays.
 */
export class VideoPlayer extends SoundPlayer {
  /** The picture's width; 0 until it is known. */
  @observable accessor width = 0
  @observable accessor height = 0
  /** A picture of this source has been drawn. */
  @observable accessor hasFrame = false
  declare readonly element: HTMLVideoElement

  constructor() {
    const video = playable('video')
    super(video)
    video.playsInline = true
    video.disablePictureInPicture = true
    video.addEventListener('resize', () => {
      this.width = video.videoWidth
      this.height = video.videoHeight
    })
    video.addEventListener('loadeddata', () => {
      this.hasFrame = true
    })
  }

  override load(source: string | File) {
    this.hasFrame = false
    super.load(source)
  }

  @computed get isUpright() {
    return this.width < this.height
  }

  /** Shows the picture in `host`. Gives the undo. */
  attach(host: HTMLElement): () => void {
    // A browser pauses a video that changes its place.
    const wasPlaying = !this.element.paused
    host.append(this.element)
    if (wasPlaying) this.play()
    return () => {
      if (this.element.parentElement === host) this.element.remove()
    }
  }
}
