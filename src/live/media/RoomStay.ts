import { autorun, observable, observableRef, reaction } from 'mobx'
import { openTabChannel } from '@/platform/openTabChannel'
import type { CameraSide } from '@/platform/webrtc/findCamera'
import { type MediaKind, Publication } from '@/platform/webrtc/Publication'
import { SoundMeter } from '@/platform/webrtc/SoundMeter'
import { settings } from '@/settings'
import { MeetingLog } from '../log/MeetingLog'
import { Signalling } from '../signalling/Signalling'
import type { SignalHandlers } from '../signalling/signals'
import { audioLevel } from './audioLevel'
import { type DeviceLost, LocalMedia } from './LocalMedia'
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
  /** The stay's name, which it keeps over a reload. */
  stayId: string
  cameraSide?: CameraSide
  audioMuted: boolean
  videoMuted: boolean
  /** Run when signals of the room arrive. */
  handlers: SignalHandlers
  /** Runs when a device has gone while it was in use: see `LocalMedia`. */
  onDeviceLost: DeviceLost
  /** Aborting it ends the stay, even one that is still beginning. */
  signal: AbortSignal
}

/** The error with which a stay ends: the reason of its `signal`, also for everything that still waits in the stay. */
export class StayOver extends Error {
  constructor(override readonly cause: 'left' | 'room_destroyed' | 'rejected') {
    super(cause)
  }
}

const log = MeetingLog.from('SRS')

/**
 * One stay in the room of a meeting or a call: what this phone sends there, whom it plays, and the room's signals.
 * Everything in it ends with one signal, so that the user can leave at any moment: afterwards no track runs and no
 * connection is open.
 */
export class RoomStay {
  private readonly life = new AbortController()
  readonly signalling: Signalling
  readonly local: LocalMedia
  readonly screen: ScreenShare
  /** The people whom this phone plays, by their user ids. */
  readonly remoteUsers = observable.map<string, RemoteUser>([], { deep: false })
  private readonly userId: string
  private readonly roomId: string
  @observableRef private accessor publication: Publication | undefined
  /** Made only where the connection doesn't tell how loud the user is, as in Firefox. */
  private meter?: SoundMeter
  /** Set by the first `startPublish`. Resolves when the media server has this phone's stream. */
  private begun?: Promise<void>

  /** Opens a stay and enters the room. Fails as `open` does. */
  static async join(joining: Joining): Promise<RoomStay> {
    const stay = await RoomStay.open(joining)
    await stay.enter()
    return stay
  }

  /**
   * Opens microphone and camera, but doesn't enter the room yet: nobody there knows of this phone before `enter`. If
   * neither device can be opened, it fails with the reason, unless both were to stay off. The caller has the `phoneLine`.
   */
  static async open(joining: Joining): Promise<RoomStay> {
    joining.signal.throwIfAborted()
    const stay = new RoomStay(joining)
    joining.signal.addEventListener('abort', () => stay.leaveRoom(), { signal: stay.signal })
    try {
      await stay.prepare(joining)
      return stay
    } catch (error) {
      log('Join room error', error)
      stay.leaveRoom()
      throw error
    }
  }

  private constructor(joining: Joining) {
    const { roomId, userId, stayId, displayName, avatarUrl, handlers, onDeviceLost, cameraSide } = joining
    const { signal } = this.life
    this.local = new LocalMedia(signal, (kind) => this.send(kind), onDeviceLost, cameraSide)
    this.screen = new ScreenShare(signal, async () => {
      // If nothing has been sent yet, sending begins with the screen.
      if (this.screen.isOn) await this.startPublish()
      await this.send('audio', 'video')
    })
    const member = { roomId, userId, stayId, nickname: displayName, faceUrl: avatarUrl }
    this.signalling = new Signalling(
      member,
      {
        ...handlers,
        roomDestroyed: (message) => {
          handlers.roomDestroyed?.(message)
          this.end('room_destroyed')
        },
        joinRejected: (message) => {
          // Some servers send this signal to everybody in the room, not only to the person who was turned away.
          if (message.userId && message.userId !== userId) return
          handlers.joinRejected?.(message)
          this.end('rejected')
        },
        screenShareForceStop: (message) => {
          // The handler runs before the share stops, so that it can see whether this phone was sharing.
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
        // Whoever is muted doesn't send the sound of their screen either.
        const { audio } = this.screen
        if (audio) audio.enabled = this.local.hasAudio
      },
      { signal },
    )
  }

  /** Aborts when the stay ends. Its reason is a `StayOver`. */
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

  /** Whether the media server receives this phone's stream. False at first, and while a lost connection is replaced. */
  get isPublishing(): boolean {
    return this.publication?.isStanding ?? false
  }

  /** How many packets have come from a person. The number grows while their phone sends, even if they are muted. */
  async countPackets(userId: string): Promise<number> {
    return (await this.remoteUsers.get(userId)?.countPackets()) ?? 0
  }

  /**
   * Sends microphone and camera from now on, as far as they are on. Resolves when the media server receives them,
   * however many attempts that takes, or when the stay is over.
   */
  startPublish(): Promise<void> {
    return (this.begun ??= persist(() => this.publish(), this.signal))
  }

  /** Plays a person, with the picture if `receivesVideo`. Resolves when they are connected or can't be reached. */
  async subscribe(userId: string, receivesVideo: boolean) {
    const former = this.remoteUsers.get(userId)
    if (userId === this.userId || former?.receivesVideo === receivesVideo) return
    log(`Subscribing to user: ${userId} (receiveVideo=${receivesVideo})`)
    const user = new RemoteUser(this.streamOf(userId), receivesVideo, this.signal)
    this.remoteUsers.set(userId, user)
    try {
      await user.play()
    } catch (error) {
      log(`Subscribe error: ${(error as Error).message}`)
      // Without this, the next call of `subscribe` wouldn't try again.
      if (this.remoteUsers.get(userId) === user) this.unsubscribe(userId)
    } finally {
      // The former connection stops only now, so that the person is heard without a gap.
      former?.stop()
    }
  }

  unsubscribe(userId: string) {
    log(`Unsubscribed from user: ${userId}`)
    this.remoteUsers.get(userId)?.stop()
    this.remoteUsers.delete(userId)
  }

  /**
   * Reports how loud everybody is, this phone's user too, from 0 to 127, until the stay ends. Muted people aren't
   * measured: the room's signals already tell that they are silent.
   */
  hearLevels(tell: (userId: string, level: number) => void, isMuted: (userId: string) => boolean) {
    const isAudible = ([userId]: [string, Voice]) =>
      userId === this.userId ? this.local.hasAudio : !isMuted(userId)
    const voices = () => [[this.userId, this] as [string, Voice], ...this.remoteUsers].filter(isAudible)
    void pollLevels(voices, tell, this.signal)
  }

  async readLevel(): Promise<number> {
    if (!this.publication) return 0
    const level = audioLevel(await this.publication.getSoundStats(), ['outbound-rtp', 'media-source'])
    if (level !== undefined) return level
    const { audio } = this.local
    if (!audio || this.signal.aborted) return 0
    this.meter ??= new SoundMeter(this.signal)
    return this.meter.read(audio) * 127
  }

  /** Ends the stays of other tabs: what the user says in this room mustn't be heard in another one. */
  private leaveOtherTabs() {
    const tabs = openTabChannel('stay')
    this.signal.addEventListener('abort', () => tabs.close())
    // A tab in the same room needn't leave by itself: the server turns out the one that came first and tells it why.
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
    // A microphone or a camera alone is enough to take part.
    if (failed && !this.local.hasAudio && !this.local.hasVideo) throw failed.reason
  }

  private end(cause: StayOver['cause']) {
    if (this.signal.aborted) return
    log(`Left room: ${cause}`)
    this.life.abort(new StayOver(cause))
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
      note: (event) => log(`Publish: ${event}`),
    })
    this.publication = publication
    publication.onLost(() => void this.publishAnew())
    // The user may have switched a device on or off while the server was being asked.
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

  /**
   * The connection is lost, mostly because the phone has changed its network. The others neither see nor hear this
   * phone until a new connection stands.
   */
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
