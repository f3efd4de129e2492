import { cameraPages } from '../lifecycle/cameraPages'
import { pause } from '../time/pause'
import { codeReader } from './codeReader'

const PAUSE_MS = 100

/** The camera on the phone's back, looking for a code. */
export class CodeCamera {
  /** The live picture, for the page to show. It stands still as soon as a code has been found. */
  readonly video = document.createElement('video')

  private constructor(
    private readonly track: MediaStreamTrack,
    private readonly signal: AbortSignal,
  ) {}

  /** Opens the camera until the signal aborts. Fails with a `DOMException` if the camera can't be opened. */
  static async open(signal: AbortSignal): Promise<CodeCamera> {
    if (!navigator.mediaDevices) throw new DOMException('This page may not see the camera', 'SecurityError')
    await cameraPages.take(signal)
    const wanted = { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } }
    const stream = await navigator.mediaDevices.getUserMedia({ video: wanted })
    const track = stream.getVideoTracks()[0]!
    const stop = () => track.stop()
    if (signal.aborted) stop()
    signal.throwIfAborted()
    signal.addEventListener('abort', stop)
    const camera = new CodeCamera(track, signal)
    Object.assign(camera.video, { muted: true, playsInline: true, srcObject: stream })
    await camera.video.play()
    return camera
  }

  /** Whether the camera has a light. */
  get hasLight(): boolean {
    return 'torch' in (this.track.getCapabilities?.() ?? {})
  }

  light(isOn: boolean): Promise<void> {
    return this.track.applyConstraints({ advanced: [{ torch: isOn } as MediaTrackConstraintSet] })
  }

  /** The text of the first code that comes into view; null when the camera was stopped before. */
  async find(): Promise<string | null> {
    const reader = await codeReader()
    while (!this.signal.aborted) {
      const [code] = await reader.detect(this.video)
      if (code?.rawValue && !this.signal.aborted) {
        this.video.pause()
        return code.rawValue
      }
      await pause(PAUSE_MS)
    }
    return null
  }
}
