import { reaction } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import type { FormerStay } from '@/live/media/keptStay'
import type { RoomStay } from '@/live/media/RoomStay'
import type { SignalHandlers } from '@/live/signalling/signals'
import type { MediaKind } from '@/platform/webrtc/Publication'
import type { MeetingRoomController } from './MeetingRoomController'
import { OwnMicrophone } from './OwnMicrophone'
import type { RoomPart } from './RoomPart'
import { RoomPermissions } from './RoomPermissions'

/** The user's own microphone, camera and screen share: what they switch, and what the host allows. */
export class MediaControls implements RoomPart {
  readonly handlers: SignalHandlers = {
    // The server sends this whenever the phone (re)enters the room. Sending may have failed before, so it is tried
    // again.
    roomUsers: () => {
      const { isHost, isAllMuted } = this.room.state
      // If everybody is still muted, the server has said so before this list. Otherwise that muting has ended while the
      // phone was away.
      this.microphone.enter(isHost, isAllMuted)
      void this.publish()
    },
    muteUser: ({ userId, muteType, muted }) => {
      const { state } = this.room
      const by = muteType === 'all' ? 'all' : 'host'
      if (by === 'all') state.isAllMuted = muted
      else if (userId !== state.me.userId) return
      if (muted) this.microphone.close(by)
      else if (!state.me.isChatMuted) this.microphone.allow(by)
    },
    screenShareForceStop: ({ forcedStopUserId }) => {
      const { state, stay } = this.room
      if (forcedStopUserId === state.me.userId && stay?.screen.isOn) toast('您的屏幕共享已被其他参会人停止')
    },
  }
  private readonly permissions = new RoomPermissions()
  private readonly microphone: OwnMicrophone
  /** Whether the camera was open before a reload, and waits for the server to say who the host is. */
  private isCameraDue: boolean

  constructor(private readonly room: MeetingRoomController) {
    const { signal, state, former } = room
    const microphone = new OwnMicrophone(former)
    this.microphone = microphone
    this.isCameraDue = former?.hasVideo ?? false
    // Only the host may be seen, so the camera is switched off when somebody else becomes the host, also while it rests.
    reaction(
      () => state.isHost,
      (isHost) => isHost || void room.stay?.local.setVideoMuted(true),
      { signal },
    )
    // This comes by a signal, or with the list of people if the phone was away at that moment.
    reaction(
      () => state.me.isChatMuted,
      (isChatMuted) => {
        if (isChatMuted) microphone.close('host')
        toast(isChatMuted ? '您已被禁言，麦克风已锁定' : '您已被解除禁言')
      },
      { signal },
    )
    reaction(
      () => microphone.isOpen,
      (isOpen) => {
        if (!isOpen) void room.stay?.local.setAudioMuted(true)
        else if (microphone.state === 'allowed') this.openMicrophone({ isTapped: false }).catch(() => {})
      },
      { signal },
    )
    // The user is told as soon as they are heard, not while they still dictate something.
    reaction(
      () => microphone.state === 'allowed' && microphone.isOpen && state.me.hasAudio,
      (isNews) => {
        if (!isNews) return
        microphone.open()
        // The user may be on another page.
        toast('主持人已打开您的麦克风')
      },
      { signal },
    )
    // While the phone isn't connected it wouldn't hear that the host has lifted the muting. If it still holds, the
    // server tells so again after the next connection.
    reaction(
      () => room.stay?.signalling.isConnected,
      (isConnected) => {
        if (!isConnected) state.isAllMuted = false
      },
      { signal },
    )
  }

  /** What has to be as before after a reload. */
  get current(): Omit<FormerStay, 'args' | 'stayId'> {
    const { former, stay } = this.room
    const { state } = this.microphone
    const { hasVideo = false, cameraSide = 'front' } = stay?.local.setting ?? former ?? {}
    return {
      hasAudio: state === 'open' || (state === 'new' && this.room.state.isHost),
      hasVideo: hasVideo || this.isCameraDue,
      cameraSide,
      isHushed: state === 'all',
    }
  }

  /** Tells a user who may be on another page that nobody hears or sees them any more. */
  tellOfLoss(kind: MediaKind, reason?: unknown) {
    if (reason) console.warn('In a meeting:', reason)
    if (kind === 'video') return toast(reason ? '摄像头权限未授予，保持语音模式' : '无法使用摄像头')
    this.microphone.close('user')
    toast('无法使用麦克风')
  }

  /** Asks a guest for the microphone at the first entry, so that they can speak at once when the host allows it. */
  async askToSpeak() {
    const { former, state } = this.room
    if (
      state.isHost ||
      former !== undefined ||
      (await this.permissions.request('microphone', '发言，您可以在应用设置中允许。'))
    )
      return
    if (!this.room.signal.aborted) toast('麦克风权限未授予，已自动静音')
  }

  /** Opens or closes the microphone. Closing is always allowed, opening only if the host hasn't muted the user. */
  async toggleMute() {
    const { stay, state, signal } = this.room
    if (!stay) return toast('连接中...')
    if (state.me.hasAudio) return this.microphone.close('user')
    const refusal = this.whyMuted()
    if (refusal) return toast(refusal)
    this.microphone.open()
    const open = () => this.openMicrophone()
    const isOpen = await this.permissions.use('microphone', '您可以发言', open).catch(() => false)
    if (signal.aborted) return
    if (!isOpen) return toast('麦克风权限未授予')
    await this.publish()
  }

  async toggleVideo() {
    const { stay, state } = this.room
    if (!stay) return toast('连接中...')
    if (state.me.hasVideo) return stay.local.setVideoMuted(true)
    if (!state.isHost) return toast('只有主持人才能开启视频')
    if (await this.openCamera(stay)) await this.publish()
  }

  async toggleScreenShare() {
    const { stay, state, signal } = this.room
    if (!stay) return toast('连接中...')
    if (state.isScreenSharing) return stay.screen.stop()
    try {
      await stay.screen.start()
    } catch {
      if (!signal.aborted) toast('共享屏幕失败')
    }
  }

  async switchCamera() {
    try {
      await this.room.stay?.local.switchCamera()
    } catch {
      toast('切换摄像头失败')
    }
  }

  /** Starts to send, even if microphone and camera are closed: then each can be opened later without a delay. */
  private async publish() {
    const { stay, signal, state } = this.room
    if (!stay) return
    // Not awaited, so that the camera doesn't delay the microphone.
    if (this.isCameraDue && state.isHost) void this.openCamera(stay)
    this.isCameraDue = false
    // The phone is asked once, also if the server tells who is there a second time meanwhile.
    const isMissing = this.microphone.isOpen && !stay.local.setting.hasAudio
    try {
      if (isMissing && !(await this.permissions.use('microphone', '推流', () => this.openMicrophone())))
        return toast('麦克风权限未授予，已取消推流')
      await stay.startPublish()
    } catch (error) {
      console.warn('In a meeting:', error)
      if (!signal.aborted) toast('无法获取摄像头或麦克风权限，推流失败')
    }
  }

  /** What the phone refuses stays closed until the user opens it. */
  private async openMicrophone(how?: { isTapped: boolean }) {
    try {
      await this.room.stay?.local.setAudioMuted(false, how)
    } catch (error) {
      this.microphone.close('user')
      throw error
    }
  }

  private async openCamera({ local }: RoomStay): Promise<boolean> {
    try {
      const isOpen = await this.permissions.use('camera', '开启视频', () => local.setVideoMuted(false))
      if (!isOpen) toast('摄像头权限未授予')
      return isOpen
    } catch {
      if (!this.room.signal.aborted) toast('切换视频失败，请重试')
      return false
    }
  }

  /** The reason why the user may not speak; null if they may. */
  private whyMuted(): string | null {
    const { me, isAllMuted, isHostOrAdmin } = this.room.state
    if (isHostOrAdmin) return null
    if (me.isChatMuted) return '您已被禁言，不能打开麦克风'
    return isAllMuted ? '主持人已开启全体静音，请等待主持人解除' : null
  }
}
