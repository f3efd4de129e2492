import { observable, observableRef } from 'mobx'
import { pauseForNetwork } from '@/platform/connectivity/pauseForNetwork'
import { Playback } from '@/platform/webrtc/Playback'
import { settings } from '@/settings'
import { MeetingLog } from '../log/MeetingLog'
import { audioLevel } from './audioLevel'
import { lifeWithin } from './lifeWithin'
import { MediaServer } from './MediaServer'
import { persist } from './persist'

/**
 * How long to wait between attempts. A stream that has just been announced may not have reached the media server yet.
 * The attempts end, because the person may also have left.
 */
const RETRY_AFTER_MS = [1000, 2000, 4000, 8000, 16_000]

const log = MeetingLog.from('SRS')

/** Another person in the room, whose sound and picture this phone plays until `stop` or the end of the stay. */
export class RemoteUser {
  /** The person's picture, for a muted video element, because the sound is played separately. null until it arrives. */
  @observableRef accessor stream: MediaStream | null = null
  /** True while the browser refuses to play sound because the user hasn't touched the page since it was loaded. */
  @observable accessor isHeldBack = false
  private readonly sound = new Audio()
  private readonly life: AbortController
  private playback?: Playback

  constructor(
    private readonly streamName: string,
    readonly receivesVideo: boolean,
    stay: AbortSignal,
  ) {
    this.life = lifeWithin(stay)
    const { signal } = this.life
    addEventListener('pointerup', () => void this.letHear(), { capture: true, signal })
    signal.addEventListener('abort', () => {
      this.sound.srcObject = null
    })
  }

  stop() {
    this.life.abort()
  }

  /** How many packets have arrived from the person over the present connection; 0 without a connection. */
  async countPackets(): Promise<number> {
    return this.playback?.isStanding ? this.playback.countPackets() : 0
  }

  /** How loud the person is, from 0 to 127. */
  async readLevel(): Promise<number> {
    return (this.playback && audioLevel(await this.playback.getSoundStats(), ['inbound-rtp'])) ?? 0
  }

  /** Connects to the person's stream. Fails if several attempts didn't reach it. */
  async play(): Promise<void> {
    const { signal } = this.life
    for (let attempt = 0; ; attempt++) {
      try {
        return await this.connect()
      } catch (error) {
        const waitMs = RETRY_AFTER_MS[attempt]
        if (signal.aborted || waitMs === undefined) throw error
        log(`Play ${this.streamName}: trying again in ${waitMs}ms (${(error as Error).message})`)
        await pauseForNetwork(waitMs, signal)
      }
    }
  }

  private async connect() {
    const { signal } = this.life
    const playback = await Playback.start({
      url: MediaServer.requestUrl('whep', this.streamName),
      stunUrl: settings.stunUrl,
      signal,
      withVideo: this.receivesVideo,
      note: (event) => log(`Play ${this.streamName}: ${event}`),
    })
    playback.onLost(() => {
      playback.close()
      void persist(() => this.connect(), signal)
    })
    this.playback = playback
    this.sound.srcObject = playback.stream
    this.stream = playback.stream
    void this.letHear()
  }

  private async letHear() {
    try {
      await this.sound.play()
      this.isHeldBack = false
    } catch (error) {
      // Other errors only mean that a newer connection has replaced this one.
      if ((error as Error).name !== 'NotAllowedError') return
      this.isHeldBack = true
      log(`Play ${this.streamName}: silent until the user touches the page`)
    }
  }
}
