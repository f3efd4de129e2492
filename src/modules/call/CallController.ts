import { observableRef, reaction, when } from 'mobx'
import { callResultText } from '@/core/messaging/callRecordText'
import { LoginSession } from '@/core/session/LoginSession'
import { toast } from '@/design/overlay/feedback'
import { explainRefusal } from '@/design/permission/requestPermission'
import { imTexts } from '@/design/strings/imTexts'
import type { Call, RunningCall } from '@/live/calls/Call'
import type { CallState } from '@/live/calls/CallRecord'
import { Calls, type CallType } from '@/live/calls/Calls'
import { callRoomId } from '@/live/calls/callRoomId'
import { type FormerStay, keptStay } from '@/live/media/keptStay'
import { RoomStay, type StayOver } from '@/live/media/RoomStay'
import { floatSoundHint } from '@/live/views/SoundHint'
import { uuid } from '@/platform/device/uuid'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { lengthText } from '@/platform/time/lengthText'
import { CallLine } from './CallLine'

export interface CallArgs {
  targetUserId: string
  targetName: string
  targetAvatar: string
  callType: CallType
  /** The user's microphone and camera before the reload. */
  back?: Omit<FormerStay, 'args'>
}

/** The arguments that lead back into the call after a reload. */
export type KeptCallArgs = CallArgs & { running: RunningCall }

const ENDED = '通话结束：'
/** The endings that the user is told of. If one of the two has hung up, no words are needed. */
const TOLD: CallState[] = ['beCanceled', 'beRejected', 'timeout', 'networkError']

/** What a call does when the stay in its room ends, by the reason. */
const ENDS: Record<StayOver['cause'], (call: Call) => void> = {
  // The user has entered another room in another tab.
  left: (call) => call.hangUp(),
  room_destroyed: (call) => call.lose(),
  // If two phones of the user take the call, the one that came last keeps it.
  rejected: (call) => call.giveWay(),
}

/** The newest call on the screen. Call and page end together: see `Calls.show`. */
export class CallController implements Lifecycle {
  readonly call: Call = find(Calls).latest!
  @observableRef accessor stay: RoomStay | null = null
  private readonly line = new CallLine(this.call)
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)
  private readonly stayId: string

  constructor(readonly args: CallArgs) {
    this.stayId = args.back?.stayId ?? uuid()
  }

  onInit() {
    const { signal } = this.call
    signal.addEventListener('abort', () => this.finish())
    // The caller may have given up while this page opened.
    if (signal.aborted) this.finish()
    else void this.begin()
    when(
      () => this.isConnected,
      () => this.keepOverReload(),
      { signal },
    )
  }

  get isVideo() {
    return this.call.isVideo
  }

  get isConnected() {
    return this.call.isConnected
  }

  /** What the page says until the call is connected. */
  get waitingText() {
    return this.call.isOutgoing ? '正在呼叫...' : '接听中...'
  }

  get formattedDuration() {
    return lengthText(this.call.seconds, 'mm:ss')
  }

  get isMuted() {
    return this.stay !== null && !this.stay.local.hasAudio
  }

  get isVideoEnabled() {
    return this.stay ? this.stay.local.hasVideo : this.isVideo
  }

  get picture() {
    return this.isConnected ? this.line.picture : null
  }

  hangUp() {
    this.call.hangUp()
  }

  async toggleMute() {
    try {
      await this.stay?.local.setAudioMuted(!this.isMuted)
    } catch (error) {
      explain(error, 'microphone')
    }
  }

  async toggleVideo() {
    try {
      await this.stay?.local.setVideoMuted(this.isVideoEnabled)
    } catch (error) {
      explain(error, 'camera')
    }
  }

  async switchCamera() {
    try {
      await this.stay?.local.switchCamera()
    } catch (error) {
      console.warn('Switching the camera:', error)
      toast('切换摄像头失败')
    }
  }

  private async begin() {
    const { call, line } = this
    const stay = await this.openDevices()
    if (!stay) return
    this.stay = stay
    floatSoundHint(stay)
    stay.signal.addEventListener('abort', () => ENDS[(stay.signal.reason as StayOver).cause](call))
    // If both people call each other at once, the call that remains may be a voice call although this user wanted
    // video: the camera goes off. It never goes on by itself, so nobody is seen who chose a voice call.
    reaction(
      () => this.isVideo,
      (isVideo) => isVideo || void stay.local.setVideoMuted(true),
      { signal: call.signal, fireImmediately: true },
    )
    call.ready()
    try {
      // Another phone of this user may be in the room and would be turned out. So the call has to be taken first.
      await when(() => call.isConnected, { signal: call.signal })
      await line.connect(stay)
    } catch (error) {
      if (!call.signal.aborted) console.warn('In a call:', error)
      call.lose()
    }
  }

  /** Opens microphone and camera. null if neither can be used, which ends the call. */
  private async openDevices(): Promise<RoomStay | null> {
    const { call, isVideo, session } = this
    const { hasAudio, hasVideo, cameraSide } = this.args.back ?? { hasAudio: true, hasVideo: isVideo }
    const { id, nickName, avatarUrl } = session.userInfo!
    try {
      const stay = await RoomStay.open({
        roomId: callRoomId(id, call.peerID),
        userId: id,
        displayName: nickName,
        avatarUrl,
        stayId: this.stayId,
        cameraSide,
        audioMuted: !hasAudio,
        videoMuted: !hasVideo,
        handlers: this.line.handlers,
        onDeviceLost: (kind) => toast(unusable(DEVICES[kind])),
        signal: call.signal,
      })
      // A video call works with one of the two devices, but the user has to know which one is missing.
      if (hasAudio && !stay.local.hasAudio) toast(unusable('microphone'))
      else if (hasVideo && !stay.local.hasVideo) toast(unusable('camera'))
      return stay
    } catch (error) {
      if (call.signal.aborted) return null
      call.hangUp()
      explain(error, 'microphone', ENDED)
      return null
    }
  }

  private keepOverReload() {
    const { args, call, stayId } = this
    const read = () => {
      const kept: KeptCallArgs = { ...args, running: call.running! }
      return { ...(this.stay?.local.setting ?? args.back!), args: kept, stayId }
    }
    keptStay.keep('call', read, call.signal)
  }

  private finish() {
    const { state } = this.call
    if (state && TOLD.includes(state)) toast(ENDED + callResultText(state))
    this.page.close()
  }
}

const DEVICES = { audio: 'microphone', video: 'camera' } as const
type Device = (typeof DEVICES)[keyof typeof DEVICES]

const unusable = (device: Device) => `无法使用${imTexts[device]}`

/** Tells the user why a device can't be used, or why there is no call. */
function explain(error: unknown, device: Device, before = '') {
  console.warn('In a call:', error)
  if ((error as Error).name === 'NotAllowedError') return void explainRefusal(device)
  toast(before + (error instanceof DOMException ? unusable(device) : imTexts.networkAnomaly))
}
