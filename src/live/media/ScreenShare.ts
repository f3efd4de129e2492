import { observableRef } from 'mobx'
import { openScreen } from '@/platform/webrtc/openScreen'
import type { MediaKind } from '@/platform/webrtc/Publication'
import { settings } from '@/settings'
import { MeetingLog } from '../log/MeetingLog'
import { lifeWithin } from './lifeWithin'

const log = MeetingLog.from('SRS')

/**
 * This phone's screen, which the others see instead of the camera. The camera can be switched on and off meanwhile.
 * When the share ends, the others see the camera's picture again, if there is one. A share ends by `stop`, by the
 * system's own button, or with the stay.
 */
export class ScreenShare {
  /** undefined while nothing is shared. */
  @observableRef private accessor tracks: Partial<Record<MediaKind, MediaStreamTrack>> | undefined
  /** Set from the tap on, even while the browser still asks the user for permission. */
  private life?: AbortController

  constructor(
    private readonly stay: AbortSignal,
    /** Runs when the others have to get different tracks. */
    private readonly onChange: () => Promise<void>,
  ) {}

  get isOn(): boolean {
    return this.tracks !== undefined
  }
  get video() {
    return this.tracks?.video
  }
  /** What the phone plays. The others hear it in place of the microphone. */
  get audio() {
    return this.tracks?.audio
  }

  /** Resolves when the others get the screen. Call this directly from a tap, or the browser refuses. */
  async start({ withSound = settings.sharesSound } = {}) {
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
      if (withSound && !tracks.audio) log('startScreenShare: no device audio track')
      tracks.video.addEventListener('ended', () => void this.end(life))
      this.tracks = tracks
      await this.onChange()
      log('startScreenShare ok')
    } catch (error) {
      log('startScreenShare failed', error)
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
    log('Screen share over')
  }
}
