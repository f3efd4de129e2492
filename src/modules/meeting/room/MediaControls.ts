import { reaction } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import type { FormerStay } from '@/live/media/keptStay'
import type { RoomStay } from '@/live/media/RoomStay'
import type { SignalHandlers } from '@/live/signalling/signals'
import { cameraPages } from '@/platform/lifecycle/cameraPages'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { pause } from '@/platform/time/pause'
import type { MeetingRoomController } from './MeetingRoomController'
import type { RoomPart } from './RoomPart'
import { RoomPermissions } from './RoomPermissions'

/** When the application returns to the front, the phone needs this long until the camera can be used again. */
const CAMERA_BACK_AFTER_MS = 350

/** The user's own microphone, camera and screen share: what he switches, and what the host allows. */
export class MediaControls implements RoomPart {
  readonly handlers: SignalHandlers = {
    // The server sends this whenever the phone (re)enters the room. Sending may have failed before, so it is tried
    // again.
    roomUsers: () => void this.publish(),
    muteUser: ({ userId, muteType, muted }) => {
      const { state } = this.room
      if (muteType === 'all') state.isAllMuted = muted
      if (muteType === 'all' || userId === state.me.userId) void this.obey(muted)
    },
    userChatMuted: ({ targetUserId, chatMuted }) => {
      if (targetUserId !== this.room.state.me.userId) return
      if (chatMuted) void this.obey(true)
      toast(chatMuted ? '您已被禁言，麦克风已锁定' : '您已被解除禁言')
    },
    screenShareForceStop: ({ forcedStopUserId }) => {
      const { state, stay } = this.room
      if (forcedStopUserId === state.me.userId && stay?.screen.isOn) toast('您的屏幕共享已被其他参会人停止')
    },
  }
  private readonly permissions = new RoomPermissions()
  /** True until the microphone and camera have been opened for the first time: see `current`. */
  private isComing = true
  private isStarting = false
  /**
   * True if the camera was switched off because the application or page lost it. It is switched on again when they come
   * back.
   */
  private isVideoAsleep = false

  constructor(private readonly room: MeetingRoomController) {
    const { signal, state } = room
    // Only the host may show his camera, so it is switched off when somebody else becomes the host.
    reaction(
      () => state.me.hasVideo && !state.isHost,
      (isOver) => isOver && void room.stay?.local.setVideoMuted(true),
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
    reaction(
      () => this.mayFilm,
      (mayFilm) => void (mayFilm ? this.wakeVideo() : this.sleepVideo()),
      { signal },
    )
  }

  /**
   * Whether the user's microphone and camera are open, or will be when he has entered. A host enters with his
   * microphone open. A user who comes back after a reload has both as they were.
   */
  get current(): Pick<FormerStay, 'hasAudio' | 'hasVideo'> {
    const { former, state } = this.room
    if (!this.isComing)
      return { hasAudio: state.me.hasAudio, hasVideo: state.me.hasVideo || this.isVideoAsleep }
    if (former === undefined) return { hasAudio: state.isHost, hasVideo: false }
    return former ?? { hasAudio: false, hasVideo: false }
  }

  /** Asks a guest for the microphone when he first enters, so that he can speak at once when the host lets him. */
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
    if (state.me.hasAudio) return stay.local.setAudioMuted(true)
    const refusal = this.whyMuted()
    if (refusal) return toast(refusal)
    const { local } = stay
    const open = () => local.setAudioMuted(false)
    const isOpen = await this.permissions.use('microphone', '您可以发言', open).catch(() => false)
    if (signal.aborted) return
    if (!isOpen) return toast('麦克风权限未授予')
    // The host may have muted the user while the phone asked for the permission.
    if (this.whyMuted()) return local.setAudioMuted(true)
    await this.publish()
  }

  async toggleVideo() {
    const { stay, state, signal } = this.room
    if (!stay) return toast('连接中...')
    if (state.me.hasVideo) return stay.local.setVideoMuted(true)
    if (!state.isHost) return toast('只有主持人才能开启视频')
    const { local } = stay
    try {
      if (!(await this.permissions.use('camera', '开启视频', () => local.setVideoMuted(false))))
        return toast('摄像头权限未授予')
      await this.publish()
    } catch {
      if (!signal.aborted) toast('切换视频失败，请重试')
    }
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
    const { stay, signal } = this.room
    if (!stay || this.isStarting) return
    this.isStarting = true
    try {
      if (this.isComing && !(await this.openFirst(stay))) return toast('麦克风权限未授予，已取消推流')
      this.isComing = false
      await stay.startPublish()
    } catch (error) {
      if (!signal.aborted) toast(`推流失败：${(error as Error).message}`)
    } finally {
      this.isStarting = false
      this.isComing = false
    }
  }

  /** Opens the microphone and camera as `current` says. Answers false if the user refuses the microphone. */
  private async openFirst({ local }: RoomStay): Promise<boolean> {
    const { hasAudio, hasVideo } = this.current
    // Not awaited, so that the camera doesn't delay the microphone.
    if (hasVideo && this.room.state.isHost) void this.toggleVideo()
    return !hasAudio || this.permissions.use('microphone', '推流', () => local.setAudioMuted(false))
  }

  /**
   * Closes or opens the microphone because the host has muted or unmuted the user. If it can't be opened, it stays
   * closed.
   */
  private async obey(muted: boolean) {
    const { stay, state } = this.room
    if (muted) this.isComing = false
    if (muted || !state.me.isChatMuted) await stay?.local.setAudioMuted(muted).catch(() => {})
  }

  /** The reason why the user may not speak; null if he may. */
  private whyMuted(): string | null {
    const { me, isAllMuted, isHostOrAdmin } = this.room.state
    if (isHostOrAdmin) return null
    if (me.isChatMuted) return '您已被禁言，不能打开麦克风'
    return isAllMuted ? '主持人已开启全体静音，请等待主持人解除' : null
  }

  /** The camera is free only while this application is in front, and while no other page uses the camera. */
  private get mayFilm(): boolean {
    return lifecycle.isInFront && !cameraPages.busy
  }

  private async sleepVideo() {
    const { stay, state } = this.room
    if (!state.isHost || !state.me.hasVideo) return
    this.isVideoAsleep = true
    await stay?.local.setVideoMuted(true)
  }

  private async wakeVideo() {
    const { stay, state, signal } = this.room
    await pause(CAMERA_BACK_AFTER_MS, signal)
    if (!this.isVideoAsleep || !stay || signal.aborted || !this.mayFilm) return
    this.isVideoAsleep = false
    if (!state.isHost) return
    const open = () => stay.local.setVideoMuted(false)
    const isOn = await this.permissions.use('camera', '自动恢复视频模式', open).catch(() => false)
    if (!isOn && !signal.aborted) toast('摄像头权限未授予，保持语音模式')
  }
}
