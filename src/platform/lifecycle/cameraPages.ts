import { Occupation } from '../state/Occupation'

/**
 * Whether a page uses the camera, to take a picture or to find a code. Many phones open one camera at a time: a call or
 * a meeting lets go of it meanwhile, as it does in the background.
 */
class CameraPages extends Occupation {
  /** Resolves when the camera can be opened; it is the page's until `signal` ends. */
  async take(signal: AbortSignal) {
    this.occupy(signal)
    // Reactions to this change may run only after the reaction has ended in which the page is being opened.
    await Promise.resolve()
  }
}

export const cameraPages = new CameraPages()
