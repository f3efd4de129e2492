import { observable, reaction } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import type { FormerStay } from '@/live/media/keptStay'
import type { RoomStay } from '@/live/media/RoomStay'
import type { SignalHandlers } from '@/live/signalling/signals'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import type { MediaKind } from '@/platform/webrtc/Publication'
import type { MeetingRoomController } from './MeetingRoomController'
import type { RoomPart } from './RoomPart'
import { RoomPermissions } from './RoomPermissions'

/** The user's own microphone, camera and screen share: what they switch, and what the host allows. */
export class MediaControls implements RoomPart {
  readonly handlers: SignalHandlers = {
    // The server sends this whenever the phone (re)enters the room. Sending may have failed before, so it is tried
    // again.
    roomUsers: () => {
      // If everybody is still muted, the server has said so before this list. Otherwise that muting has ended while the
      // phone was away.
      if (!this.room.state.isAllMuted && this.closedBy === 'all') this.closedBy = null
      void this.publish()
    },
    muteUser: ({ userId, muteType, muted }) => {
      const { state } = this.room
      if (muteType === 'all') state.isAllMuted = muted
      const isForMe = muteType !== 'all' && userId === state.me.userId
      if (muted && (muteType === 'all' || isForMe)) void this.close(isForMe ? 'one' : 'all')
      if (!muted && (isForMe || (muteType === 'all' && this.closedBy === 'all'))) this.mayReopen = true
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
   * Which muting has closed the microphone, if one has: the one of everybody or one of this user alone. What the user has
   * closed stays closed when everybody may speak again.
   */
  private closedBy: 'all' | 'one' | null
  @observable private accessor mayReopen = false
  /** The host has opened the microphone, but the user doesn't know it yet. */
  @observable private accessor isUntold = false

  constructor(private readonly room: MeetingRoomController) {
    const { signal, state, former } = room
    this.closedBy = former?.isHushed ? 'all' : null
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
        if (isChatMuted) void this.close('one')
        toast(isChatMuted ? '您已被禁言，麦克风已锁定' : '您已被解除禁言')
      },
      { signal },
    )
    // The microphone opens again only while the application is in front: a user who can't see that it is open might say
    // anything.
    reaction(
      () => this.mayReopen && lifecycle.isInFront,
      (isDue) => isDue && void this.reopen(),
      { signal },
    )
    // While the user dictates, or the phone has a call of its own, the microphone is silent and opens only afterwards.
    reaction(
      () => this.isUntold && state.me.hasAudio,
      (isDue) => {
        if (!isDue) return
        this.isUntold = false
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

  /**
   * Whether the user's microphone and camera are open, or will be once they have entered. A host enters with an open
   * microphone. A user who comes back after a reload has both as they were.
   */
  get current(): Omit<FormerStay, 'args' | 'stayId'> {
    const { former, state, stay } = this.room
    const { closedBy } = this
    const isHushed = closedBy === 'all'
    if (stay && !this.isComing) return { ...stay.local.setting, isHushed }
    const wasOpen = former === undefined ? state.isHost : former?.hasAudio
    const { hasVideo = false, cameraSide = 'front' } = former ?? {}
    return { hasAudio: !closedBy && wasOpen === true, hasVideo, cameraSide, isHushed }
  }

  /** Tells a user who may be on another page that nobody hears or sees them any more. */
  tellOfLoss(kind: MediaKind, reason?: unknown) {
    if (reason) console.warn('In a meeting:', reason)
    if (kind === 'audio') toast('无法使用麦克风')
    else toast(reason ? '摄像头权限未授予，保持语音模式' : '无法使用摄像头')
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
    if (state.me.hasAudio) return stay.local.setAudioMuted(true)
    const refusal = this.whyMuted()
    if (refusal) return toast(refusal)
    this.closedBy = null
    this.mayReopen = false
    this.isUntold = false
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
      console.warn('In a meeting:', error)
      if (!signal.aborted) toast('无法获取摄像头或麦克风权限，推流失败')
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

  /** Closes the microphone because of a muting, also one that is about to open. */
  private async close(by: 'all' | 'one') {
    this.mayReopen = false
    this.isUntold = false
    if (by === 'one' || this.current.hasAudio) this.closedBy = by
    await this.room.stay?.local.setAudioMuted(true)
  }

  /** Opens the microphone because a muting is over. If it can't be opened, it stays closed. */
  private async reopen() {
    const { stay, state } = this.room
    this.mayReopen = false
    this.closedBy = null
    if (!stay || state.me.isChatMuted || state.me.hasAudio) return
    this.isUntold = true
    await stay.local.setAudioMuted(false).catch(() => {
      this.isUntold = false
    })
  }

  /** The reason why the user may not speak; null if they may. */
  private whyMuted(): string | null {
    const { me, isAllMuted, isHostOrAdmin } = this.room.state
    if (isHostOrAdmin) return null
    if (me.isChatMuted) return '您已被禁言，不能打开麦克风'
    return isAllMuted ? '主持人已开启全体静音，请等待主持人解除' : null
  }
}
