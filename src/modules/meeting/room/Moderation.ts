import { toast } from '@/design/overlay/feedback'
import type { SignalHandlers } from '@/live/signalling/signals'
import type { Farewell, MeetingRoomController } from './MeetingRoomController'
import type { RoomPart } from './RoomPart'

/** The server's reasons for refusing a user, and how the meeting ends for them. */
const REFUSALS: Record<string, Farewell> = {
  blacklisted: 'refused',
  removed: 'removed',
  会议已结束: 'over',
  elsewhere: 'elsewhere',
}

/** The roles in the meeting, and the ways in which the host or the server ends it for this user. */
export class Moderation implements RoomPart {
  readonly handlers: SignalHandlers = {
    roleChanged: ({ targetUserId, role }) => {
      const { state } = this.room
      const user = state.find(targetUserId)
      if (!user) return
      user.isAdmin = role === 'admin'
      if (user !== state.me || role === 'host') return
      toast(user.isAdmin ? '您已被设为管理员' : '您的管理员权限已被撤销')
    },
    hostTransferred: ({ newHostId }) => {
      const { state } = this.room
      const wasHost = state.isHost
      state.currentHostId = newHostId
      // A host who hands the meeting over becomes a guest, even if they were an admin before.
      if (state.host) state.host.isAdmin = false
      if (state.isHost && !wasHost) toast('您已成为会议主持人')
    },
    userRemoved: ({ userId }) => this.isMe(userId) && this.room.finish('removed'),
    userBlacklisted: ({ targetUserId, blacklisted }) => {
      if (!blacklisted) return toast(`用户 ${targetUserId} 已被取消拉黑`)
      if (this.isMe(targetUserId)) this.room.finish('blacklisted')
    },
    joinRejected: ({ reason }) => this.room.finish(REFUSALS[reason ?? ''] ?? 'rejected'),
    roomDestroyed: () => this.room.finish('destroyed'),
    meetingEnded: () => this.room.finish('expired'),
  }

  constructor(private readonly room: MeetingRoomController) {}

  /** Ends the present screen share. The host can end anybody's, other users only their own. */
  async hostStopShare() {
    const { media, state } = this.room
    const { currentSharerId } = state
    if (state.isScreenSharing) return media.toggleScreenShare()
    if (!state.isHost || !currentSharerId) return
    const isOver = await this.room.ask((signalling) => signalling.forceStopShare(currentSharerId))
    toast(isOver ? '已结束共享' : '结束共享失败')
  }

  private isMe(userId: string | null) {
    return userId === this.room.state.me.userId
  }
}
