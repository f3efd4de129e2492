import { observable, reaction, runInAction } from 'mobx'
import { cameraPages } from '@/platform/lifecycle/cameraPages'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { phoneLine } from '@/platform/lifecycle/phoneLine'
import { pause } from '@/platform/time/pause'
import { type CameraSide, findCamera } from '@/platform/webrtc/findCamera'
import { openTrack } from '@/platform/webrtc/openTrack'
import type { MediaKind } from '@/platform/webrtc/Publication'
import { MeetingLog } from '../log/MeetingLog'

const log = MeetingLog.from('SRS')

const MICROPHONE = { echoCancellation: true, noiseSuppression: true, autoGainControl: true }
const PICTURE = { width: 640, height: 480, frameRate: { ideal: 20, max: 20 } }
const FACING: Record<CameraSide, string> = { front: 'user', back: 'environment' }
/** When the application returns to the front, the phone needs this long until the camera can be used again. */
const CAMERA_BACK_AFTER_MS = 350

/** What the user wants to be open, also while it rests. */
export interface DeviceSetting {
  hasAudio: boolean
  hasVideo: boolean
  /** The side alone: the browser may give a camera another id after a reload. */
  cameraSide: CameraSide
}

/** Runs when the phone has taken a device away, or with the reason when the camera can't be opened again after a rest. */
export type DeviceLost = (kind: MediaKind, reason?: unknown) => void

/**
 * This phone's microphone and camera during one stay in a room. Both close when `signal` aborts. `hasAudio` and
 * `hasVideo` follow the real tracks, so they also turn false when the phone takes a device away.
 *
 * The camera rests while the application is in the background, where nobody expects to be seen, and while another page
 * films. Then it goes on by itself.
 */
export class LocalMedia {
  /** Whether the others can hear the user: the microphone is open and not muted. */
  @observable accessor hasAudio = false
  @observable accessor hasVideo = false
  /** The side to which the camera looks, also while it is off. The front camera's picture is shown as in a mirror. */
  @observable accessor cameraSide: CameraSide = 'front'
  /** The camera's picture for a muted video element. It stays the same stream when the camera changes. */
  readonly preview = new MediaStream()
  private readonly tracks: Partial<Record<MediaKind, MediaStreamTrack>> = {}
  private readonly wanted = { audio: false, video: false }
  private camera: MediaTrackConstraints
  private switching?: Promise<void>

  constructor(
    private readonly signal: AbortSignal,
    /** Runs when a track has been opened or closed. */
    private readonly onTrack: (kind: MediaKind) => Promise<void>,
    private readonly onLost: DeviceLost = () => {},
    cameraSide: CameraSide = 'front',
  ) {
    this.cameraSide = cameraSide
    this.camera = { facingMode: FACING[cameraSide] }
    signal.addEventListener('abort', () => this.read())
    reaction(
      () => this.mayFilm,
      (mayFilm) => void (mayFilm ? this.wakeCamera() : this.close('video')),
      { signal },
    )
    reaction(
      () => phoneLine.isRecording,
      (isRecording) => {
        log(isRecording ? 'The user records something, which the room doesn’t hear' : 'The recording is over')
        this.tuneAudio()
      },
      { signal },
    )
  }

  get audio() {
    return this.tracks.audio
  }
  get video() {
    return this.tracks.video
  }

  /** What has to be as before after a reload. */
  get setting(): DeviceSetting {
    const { wanted, cameraSide } = this
    return { hasAudio: wanted.audio, hasVideo: wanted.video, cameraSide }
  }

  /**
   * A muted microphone stays open, so that one tap is enough to speak again. After a call of the phone itself it may stay
   * silent until it is opened anew. Only the user can tell whether that call is over: `isTapped` says that it is their wish.
   */
  async setAudioMuted(muted: boolean, { isTapped = true } = {}) {
    this.wanted.audio = !muted
    try {
      if (!muted && isTapped && this.audio?.muted) await this.drop('audio')
      if (!muted && !this.audio) await this.open('audio')
    } catch (error) {
      this.wanted.audio = false
      throw error
    } finally {
      this.tuneAudio()
    }
  }

  /** Switching the camera off closes it, so that its lamp goes out. */
  async setVideoMuted(muted: boolean) {
    this.wanted.video = !muted
    try {
      if (muted) await this.close('video')
      else if (!this.video) await this.open('video')
    } catch (error) {
      this.wanted.video = false
      throw error
    } finally {
      this.read()
    }
  }

  /** Switches to the camera on the phone's other side, if there is one. Later pictures come from that side too. */
  switchCamera(): Promise<void> {
    // A second tap while the cameras change doesn't switch back.
    this.switching ??= this.turnCamera().finally(() => {
      this.switching = undefined
    })
    return this.switching
  }

  private get mayFilm(): boolean {
    return lifecycle.isInFront && !cameraPages.busy
  }

  private async wakeCamera() {
    await pause(CAMERA_BACK_AFTER_MS, this.signal)
    if (this.signal.aborted || !this.mayFilm || !this.wanted.video || this.video) return
    try {
      await this.setVideoMuted(false)
    } catch (error) {
      if (!this.signal.aborted) this.onLost('video', error)
    }
  }

  private async turnCamera() {
    const side = this.cameraSide === 'front' ? 'back' : 'front'
    const usedId = this.video?.getSettings().deviceId
    if (!this.video) throw new Error('当前视频已关闭，无法切换摄像头')
    const deviceId = await findCamera(side, usedId)
    if (!deviceId || !this.video) return
    log(`Switching camera to: ${side}`)
    if (deviceId !== usedId) await this.takeCamera(deviceId)
    this.cameraSide = side
  }

  private async takeCamera(deviceId: string) {
    const former = this.camera
    // Many phones can't open a second camera before the first is closed.
    await this.drop('video')
    try {
      this.camera = { deviceId: { exact: deviceId } }
      await this.open('video')
    } catch (error) {
      this.camera = former
      await this.open('video')
      throw error
    } finally {
      this.read()
    }
  }

  private async open(kind: MediaKind) {
    const constraints = kind === 'audio' ? MICROPHONE : { ...PICTURE, ...this.camera }
    const track = await openTrack(kind, constraints, this.signal).catch((error) => {
      log(`Failed to capture local media (${kind})`, error)
      throw error
    })
    log(`Captured local media (${kind}): ${track.label}`)
    // While the track was opening, the user may have switched it off or left the application, or another tap may have
    // opened one.
    const isAway = kind === 'video' && !lifecycle.isInFront
    if (!this.wanted[kind] || this.tracks[kind] || isAway) return track.stop()
    this.tracks[kind] = track
    if (kind === 'video') this.preview.addTrack(track)
    else this.tuneAudio()
    // Phones mute a microphone themselves, for a call of theirs.
    for (const type of ['mute', 'unmute'])
      track.addEventListener(type, () => {
        log(`The phone itself: ${type} (${kind})`)
        this.read()
      })
    track.addEventListener('ended', () => {
      if (this.tracks[kind] !== track) return
      log(`The phone has taken local media away (${kind})`)
      const wasWanted = this.wanted[kind]
      this.wanted[kind] = false
      void this.close(kind)
      if (wasWanted) this.onLost(kind)
    })
    await this.onTrack(kind)
  }

  /** What is closed counts as closed at once: to tell the room may take long. */
  private async close(kind: MediaKind) {
    const isTold = this.drop(kind)
    this.read()
    await isTold
  }

  private async drop(kind: MediaKind) {
    const track = this.tracks[kind]
    if (!track) return
    track.stop()
    this.preview.removeTrack(track)
    delete this.tracks[kind]
    await this.onTrack(kind)
  }

  /** What the user dictates to a chat or the agent isn't meant for the people in the room. */
  private tuneAudio() {
    if (this.audio) this.audio.enabled = this.wanted.audio && !phoneLine.isRecording
    this.read()
  }

  private read() {
    const isOn = (track?: MediaStreamTrack) =>
      !this.signal.aborted && track?.readyState === 'live' && track.enabled
    runInAction(() => {
      this.hasAudio = isOn(this.audio) && !this.audio?.muted
      this.hasVideo = isOn(this.video)
    })
  }
}
