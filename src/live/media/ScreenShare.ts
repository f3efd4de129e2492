import { observableRef } from 'mobx'
import { openScreen } from '@/platform/webrtc/openScreen'
import type { MediaKind } from '@/platform/webrtc/Publication'
import { lifeWithin } from './lifeWithin'

/**
 * This phone's screen, which the others get in place of the camera. The camera may go on and off meanwhile; what it
 * shows then comes back when the share ends: by `stop`, in the system's own bar, or with the stay.
 */
export class ScreenShare {
  @observableRef private accessor tracks: Partial<Record<MediaKind, MediaStreamTrack>> | undefined
  /** From the tap on, also while the person is being asked. */
  private life?: AbortController

  constructor(
    private readonly stay: AbortSignal,
    /** The others are to get something else from now on. */
    private readonly onChange: () => Promise<void>,
  ) {}

  get isOn(): boolean {
    return this.tracks !== undefined
  }
  get video() {
    return this.tracks?.video
  }
  /** What the phone plays: it is sent in place of what the microphone hears. */
  get audio() {
    return this.tracks?.audio
  }

  /** Resolves when the others get it. To be called at the tap itself: browsers ask for one. */
  async start({ withSound = false } = {}) {
    if (this.life) return
    const life = lifeWithin(this.stay)
    this.life = life
    life.signal.addEventListener('abort', () => {
      this.tracks = undefined
      this.life = undefined
    })
    try {
      const tracks = await openScreen({ audio: withSound, video: { frameRate: { max: 20 } } }, life.signal)
      if (!tracks.video) throw new DOMException('The screen gives no picture', 'NotFoundError')
      tracks.video.addEventListener('ended', () => void this.end(life))
      this.tracks = tracks
      await this.onChange()
    } catch (error) {
      await this.end(life)
      throw error
    }
  }

  async stop() {
    if (this.life) await this.end(this.life)
  }

  private async end(life: AbortController) {
    if (life.signal.aborted) return
    life.abort()
    await this.onChange()
  }
}
