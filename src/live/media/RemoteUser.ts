import { observable, observableRef } from 'mobx'
import { pauseForNetwork } from '@/platform/connectivity/pauseForNetwork'
import { Playback } from '@/platform/webrtc/Playback'
import { settings } from '@/settings'
import { audioLevel } from './audioLevel'
import { lifeWithin } from './lifeWithin'
import { MediaServer } from './MediaServer'
import { persist } from './persist'

/** Between attempts: who has just been announced may not have reached the media server yet; who has gone never will. */
const RETRY_AFTER_MS = [1000, 2000, 4000, 8000, 16_000]

/** Somebody else in the room, as he is heard and seen here, until he is stopped or the stay ends. */
export class RemoteUser {
  /** His picture, for a video element that is muted: the sound plays by itself. null until it arrives. */
  @observableRef accessor stream: MediaStream | null = null
  /** Browsers hold sound back from whoever hasn't touched the page since it was loaded, until he does. */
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

  /** How much has come from him by the connection that there is now; 0 while there is none. */
  async countPackets(): Promise<number> {
    return this.playback?.isStanding ? this.playback.countPackets() : 0
  }

  /** How loud he is, from 0 to 127. */
  async readLevel(): Promise<number> {
    return this.playback ? audioLevel(await this.playback.getSoundStats(), ['inbound-rtp']) : 0
  }

  /** Fails when he can't be reached after several attempts. */
  async play(): Promise<void> {
    const { signal } = this.life
    for (let attempt = 0; ; attempt++) {
      try {
        return await this.connect()
      } catch (error) {
        const waitMs = RETRY_AFTER_MS[attempt]
        if (signal.aborted || waitMs === undefined) throw error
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
      // Another connection may have taken the place of this one.
      if ((error as Error).name === 'NotAllowedError') this.isHeldBack = true
    }
  }
}
