import { autorun, observable, observableRef, reaction } from 'mobx'
import { type MediaKind, Publication } from '@/platform/webrtc/Publication'
import { settings } from '@/settings'
import { MeetingLog } from '../log/MeetingLog'
import { phoneLine } from '../phoneLine'
import { MeetingSignalService } from '../signalling/MeetingSignalService'
import type { SignalHandlers } from '../signalling/signals'
import { audioLevel } from './audioLevel'
import { LocalMedia } from './LocalMedia'
import { MediaServer } from './MediaServer'
import { persist } from './persist'
import { pollLevels, type Voice } from './pollLevels'
import { RemoteUser } from './RemoteUser'
import { ScreenShare } from './ScreenShare'
import { tuneOffer } from './tuneOffer'

const PICTURE_LIMITS = { maxBitrate: 450_000, maxFramerate: 20 }

export interface Joining {
  roomId: string
  userId: string
  displayName: string
  avatarUrl: string | null
  audioMuted: boolean
  videoMuted: boolean
  /** What the room tells. */
  handlers: SignalHandlers
  /** The stay ends with it, also while it is only beginning. */
  signal: AbortSignal
}

/** The stay is over: the reason of its signal, and what fails whoever still waited for something in it. */
export class StayOver extends Error {
  constructor(override readonly cause: 'left' | 'room_destroyed' | 'rejected') {
    super(cause)
  }
}

const log = (message: string) => MeetingLog.log(`[SRS] ${message}`)

/**
 * One stay in the room of a meeting or a call: what this phone sends there and who tells what. Everything in it hangs on
 * one signal, so that a leave at any moment wins: afterwards no track runs and no connection is open.
 */
export class RoomStay {
  private static current?: RoomStay
  private readonly life = new AbortController()
  readonly signalling: MeetingSignalService
  readonly local: LocalMedia
  readonly screen: ScreenShare
  /** Those whom this phone plays, by their ids. */
  readonly remoteUsers = observable.map<string, RemoteUser>([], { deep: false })
  private readonly userId: string
  private readonly roomId: string
  @observableRef private accessor publication: Publication | undefined
  /** Fulfilled when something has first been sent. */
  private begun?: Promise<void>

  /** Resolves in the room. It fails as `open` does. */
  static async join(joining: Joining): Promise<RoomStay> {
    const stay = await RoomStay.open(joining)
    await stay.enter()
    return stay
  }

  /**
   * Opens microphone and camera before the door: nobody knows of the phone until it is told to `enter`. Without both it
   * fails with the reason, unless they were to stay off. The phone leaves the room where it has been before.
   */
  static async open(joining: Joining): Promise<RoomStay> {
    joining.signal.throwIfAborted()
    RoomStay.current?.leaveRoom()
    const stay = new RoomStay(joining)
    RoomStay.current = stay
    joining.signal.addEventListener('abort', () => stay.leaveRoom(), { signal: stay.signal })
    try {
      await stay.prepare(joining)
      return stay
    } catch (error) {
      log(`Join room error: ${(error as Error).message}`)
      stay.leaveRoom()
      throw error
    }
  }

  private constructor({ roomId, userId, displayName, avatarUrl, handlers }: Joining) {
    const { signal } = this.life
    phoneLine.occupy(signal)
    this.local = new LocalMedia(signal, (kind) => this.send(kind))
    this.screen = new ScreenShare(signal, async () => {
      // Who has sent nothing yet begins with the screen.
      if (this.screen.isOn) await this.startPublish()
      await this.send('audio', 'video')
    })
    const member = { roomId, userId, nickname: displayName, faceUrl: avatarUrl }
    this.signalling = new MeetingSignalService(
      member,
      {
        ...handlers,
        roomDestroyed: (message) => {
          handlers.roomDestroyed?.(message)
          this.end('room_destroyed')
        },
        joinRejected: (message) => {
          // Some servers tell everybody in the room whom they have turned away.
          if (message.userId && message.userId !== userId) return
          handlers.joinRejected?.(message)
          this.end('rejected')
        },
        screenShareForceStop: (message) => {
          // Heard first, so that it can be told whether this phone was sharing.
          handlers.screenShareForceStop?.(message)
          if (message.forcedStopUserId === userId) void this.screen.stop()
        },
      },
      signal,
    )
    this.roomId = roomId
    this.userId = userId
    reaction(
      () => [this.local.hasAudio, this.local.hasVideo, this.screen.isOn],
      () => this.publication && this.announce(),
      { signal },
    )
    autorun(
      () => {
        const { audio } = this.screen
        // Whoever is muted sends nothing that his phone plays either.
        if (audio) audio.enabled = this.local.hasAudio
      },
      { signal },
    )
  }

  /** Ends with the stay; its reason is a `StayOver`. */
  get signal(): AbortSignal {
    return this.life.signal
  }

  async enter() {
    this.leaveOtherTabs()
    await this.signalling.join()
    this.signal.throwIfAborted()
    log(`Joined room: ${this.roomId}`)
  }

  leaveRoom() {
    this.end('left')
  }

  /** What this phone sends arrives at the media server: not yet at first, and not while a lost connection is made anew. */
  get isPublishing(): boolean {
    return this.publication?.isStanding ?? false
  }

  /** Sound and picture that have come from somebody. Who is there and heard makes it grow, also while he is muted. */
  async countPackets(userId: string): Promise<number> {
    return (await this.remoteUsers.get(userId)?.countPackets()) ?? 0
  }

  /**
   * Sends microphone and camera from now on, whatever of them is on. Resolves when the media server has them, however
   * many attempts that takes, or when the stay is over.
   */
  startPublish(): Promise<void> {
    return (this.begun ??= persist(() => this.publish(), this.signal))
  }

  /** Plays somebody, with the picture if it `receivesVideo`. Resolves when he is there or can't be reached. */
  async subscribe(userId: string, receivesVideo: boolean) {
    const former = this.remoteUsers.get(userId)
    if (userId === this.userId || former?.receivesVideo === receivesVideo) return
    const user = new RemoteUser(this.streamOf(userId), receivesVideo, this.signal)
    this.remoteUsers.set(userId, user)
    try {
      await user.play()
    } catch (error) {
      log(`Subscribe error: ${(error as Error).message}`)
      // Asked for again, he is tried again.
      if (this.remoteUsers.get(userId) === user) this.unsubscribe(userId)
    } finally {
      // Whose picture comes or goes is heard all the while.
      former?.stop()
    }
  }

  unsubscribe(userId: string) {
    this.remoteUsers.get(userId)?.stop()
    this.remoteUsers.delete(userId)
  }

  /**
   * Tells until the stay ends how loud everybody is, this phone's user too, from 0 to 127. Those who are muted cost
   * nothing: the room knows them from what it is told.
   */
  hearLevels(tell: (userId: string, level: number) => void, isMuted: (userId: string) => boolean) {
    const isAudible = ([userId]: [string, Voice]) =>
      userId === this.userId ? this.local.hasAudio : !isMuted(userId)
    const voices = () => [[this.userId, this] as [string, Voice], ...this.remoteUsers].filter(isAudible)
    void pollLevels(voices, tell, this.signal)
  }

  async readLevel(): Promise<number> {
    if (!this.publication) return 0
    return audioLevel(await this.publication.getSoundStats(), ['outbound-rtp', 'media-source'])
  }

  /** The phone is in one room at a time: what is said in this one isn't meant for that of another tab. */
  private leaveOtherTabs() {
    const tabs = new BroadcastChannel('stay')
    this.signal.addEventListener('abort', () => tabs.close())
    // From the same room the server sends whoever came first, and says why.
    tabs.onmessage = ({ data }) => data === this.roomId || this.leaveRoom()
    tabs.postMessage(this.roomId)
  }

  private streamOf(userId: string): string {
    return `${this.roomId}_${userId}`
  }

  private async prepare({ roomId, userId, audioMuted, videoMuted }: Joining) {
    await MeetingLog.init()
    log(`joinRoom: roomId=${roomId}, userId=${userId}`)
    const opened = await Promise.allSettled([
      audioMuted || this.local.setAudioMuted(false),
      videoMuted || this.local.setVideoMuted(false),
      MediaServer.loadFromServer(),
    ])
    this.signal.throwIfAborted()
    const failed = opened.find((one) => one.status === 'rejected')
    // One of both is enough to be there.
    if (failed && !this.local.hasAudio && !this.local.hasVideo) throw failed.reason
  }

  private end(cause: StayOver['cause']) {
    if (this.signal.aborted) return
    log(`Left room: ${cause}`)
    this.life.abort(new StayOver(cause))
    if (RoomStay.current === this) RoomStay.current = undefined
  }

  private async publish() {
    const { signal } = this
    this.publication?.close()
    this.publication = undefined
    const publication = await Publication.start({
      url: MediaServer.requestUrl('whip', this.streamOf(this.userId)),
      stunUrl: settings.stunUrl,
      signal,
      audio: this.outgoing('audio'),
      video: this.outgoing('video'),
      limits: PICTURE_LIMITS,
      written: tuneOffer,
    })
    this.publication = publication
    publication.onLost(() => void this.publishAnew())
    // Switched while the server was being asked.
    await this.send('audio', 'video')
    signal.throwIfAborted()
    log('Started publishing')
    this.announce()
  }

  private outgoing(kind: MediaKind): MediaStreamTrack | undefined {
    return this.screen[kind] ?? this.local[kind]
  }

  private async send(...kinds: MediaKind[]) {
    await Promise.all(kinds.map((kind) => this.publication?.replace(kind, this.outgoing(kind) ?? null)))
  }

  /** Another network, most of the time: the others lose us for a moment. */
  private async publishAnew() {
    log('Publish connection FAILED, publishing anew')
    this.signalling.announce(null)
    await persist(() => this.publish(), this.signal)
  }

  private announce() {
    const { local, screen } = this
    this.signalling.announce({
      hasAudio: local.hasAudio,
      hasVideo: local.hasVideo || screen.isOn,
      streamType: screen.isOn ? 'screen' : 'camera',
      streamUrl: MediaServer.streamUrl(this.streamOf(this.userId)),
    })
  }
}
