/** One picture or video of the viewer. */
export interface MediaSource {
  /** The full picture, or the video. */
  url?: string
  /** The small picture; a video's cover. */
  thumbnail?: string
  /** The path of the same medium on this device, where it was sent from here. It may be gone. */
  file?: string
  isVideo?: boolean
  /**
   * The view that the medium flies out of and back into carries it as its `data-hero`. A message's own id on this
   * device.
   */
  heroTag?: string
}
