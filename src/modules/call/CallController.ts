import { computed, observable, observableRef, reaction } from 'mobx'
import { UserInfoService } from '@/core/session/UserInfoService'
import { callResultText } from '@/im_common/messages/callRecordText'
import { Permissions } from '@/im_common/permissions/Permissions'
import { clockDuration } from '@/im_common/time/clockDuration'
import { VoicePlayerManager } from '@/im_common/voice/VoicePlayerManager'
import type { Call } from '@/im_live/calls/Call'
import type { CallState } from '@/im_live/calls/CallRecord'
import { callRoomId } from '@/im_live/calls/callRoomId'
import { type CallType, IMLive } from '@/im_live/calls/IMLive'
import { SrsMeetingService, type StayOver } from '@/im_live/media/SrsMeetingService'
import type { MeetingSignalUser, SignalHandlers } from '@/im_live/signalling/signals'
import { StackEntry } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { Helper } from '@/x_app_design/overlay/Helper'
import { StrRes } from '@/x_app_design/strings/StrRes'

export interface CallArgs {
  targetUserId: string
  targetName: string
  targetAvatar: string
  callType: CallType
  /** The phone has rung: it isn't this one's user who calls. */
  isTaken?: boolean
}

/** Another network takes the phone out of the room for some seconds. */
const GONE_AFTER_MS = 20_000
const ENDED = '通话结束：'
/** Who hangs up, or sees that the other has, needs no word about it. */
const TOLD: CallState[] = ['beCanceled', 'beRejected', 'timeout', 'networkError']

/** The call on the screen. It ends with its page, and the page with it. */
export class CallController implements Lifecycle {
  readonly call: Call
  @observableRef accessor stay: SrsMeetingService | null = null
  /** The other one is in the room, as far as is known. */
  @observable private accessor isPeerHere = false
  @observable private accessor peerHasVideo = false
  private readonly page = find(StackEntry)
  private readonly session = find(UserInfoService)

  constructor(readonly args: CallArgs) {
    const live = find(IMLive)
    this.call = (args.isTaken && live.latest) || live.begin(args.targetUserId, args.callType)
  }

  onInit() {
    VoicePlayerManager.stopAllPlaying()
    const { signal } = this.call
    signal.addEventListener('abort', () => this.finish())
    // The caller may have given up while this page opened.
    if (signal.aborted) this.finish()
    else void this.enter()
  }

  onClose() {
    this.call.hangUp()
  }

  get isVideo() {
    return this.args.callType === 'video'
  }

  get isConnected() {
    return this.call.isConnected
  }

  /** Until both are there. */
  get waitingText() {
    return this.call.isOutgoing ? '正在呼叫...' : '接听中...'
  }

  get formattedDuration() {
    return clockDuration(this.call.seconds)
  }

  get isMuted() {
    return this.stay !== null && !this.stay.local.hasAudio
  }

  get isVideoEnabled() {
    return this.stay ? this.stay.local.hasVideo : this.isVideo
  }

  /** The other one's picture; null while he sends none. */
  @computed get picture(): MediaStream | null {
    if (!this.isVideo || !this.isConnected || !this.peerHasVideo) return null
    return this.stay?.remoteUsers.get(this.call.peerID)?.stream ?? null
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
      Helper.toast('切换摄像头失败')
    }
  }

  private async enter() {
    const { call, isVideo, session } = this
    const { id, nickName, avatarUrl } = session.userInfo!
    try {
      const stay = await SrsMeetingService.join({
        roomId: callRoomId(id, call.peerID),
        userId: id,
        displayName: nickName,
        avatarUrl,
        audioMuted: false,
        videoMuted: !isVideo,
        handlers: this.handlers,
        signal: call.signal,
      })
      this.stay = stay
      stay.signal.addEventListener('abort', () => {
        const { cause } = stay.signal.reason as StayOver
        // Taken on two phones at once, it stays with the one that came last. A meeting ends it.
        if (cause === 'rejected') call.giveWay()
        else call.hangUp()
      })
      this.endWhenGone()
      call.ready()
      // One of both is enough for a call with pictures, but who speaks unheard has to know it.
      if (!stay.local.hasAudio) Helper.toast(unusable('microphone'))
      else if (isVideo && !stay.local.hasVideo) Helper.toast(unusable('camera'))
      await stay.startPublish()
    } catch (error) {
      if (call.signal.aborted) return
      call.hangUp()
      explain(error, 'microphone', ENDED)
    }
  }

  private get handlers(): SignalHandlers {
    const { peerID } = this.call
    const meet = (user: Pick<MeetingSignalUser, 'userId' | 'hasVideo'>) => {
      if (user.userId !== peerID) return
      this.isPeerHere = true
      this.peerHasVideo = user.hasVideo ?? this.peerHasVideo
    }
    // From then on he is played whatever the network does to him.
    const play = (userIds: string[]) => userIds.includes(peerID) && this.stay?.subscribe(peerID, this.isVideo)
    return {
      roomUsers: ({ users, publishingUserIds }) => {
        this.isPeerHere = false
        users.forEach(meet)
        void play(publishingUserIds)
      },
      userJoined: meet,
      streamUpdate: meet,
      streamPublished: (user) => {
        meet(user)
        void play([user.userId])
      },
      userLeft: ({ userId }) => {
        if (userId === peerID) this.isPeerHere = false
      },
    }
  }

  /** Whoever loses the network comes back, or doesn't. */
  private endWhenGone() {
    const { call } = this
    let timer: ReturnType<typeof setTimeout>
    reaction(
      () => call.isConnected && !(this.isPeerHere && this.stay?.signalling.isConnected),
      (isAlone) => {
        clearTimeout(timer)
        if (isAlone) timer = setTimeout(() => call.lose(), GONE_AFTER_MS)
      },
      { signal: call.signal },
    )
  }

  private finish() {
    const { state } = this.call
    if (state && TOLD.includes(state)) Helper.toast(ENDED + callResultText(state))
    this.page.close()
  }
}

type Device = 'microphone' | 'camera'

const unusable = (device: Device) => `无法使用${StrRes[device]}`

/** Says why the phone doesn't hear or see its user, or why there is no call. */
function explain(error: unknown, device: Device, before = '') {
  console.warn('In a call:', error)
  if ((error as Error).name === 'NotAllowedError') return void Permissions.explain(device)
  Helper.toast(before + (error instanceof DOMException ? unusable(device) : StrRes.networkAnomaly))
}
