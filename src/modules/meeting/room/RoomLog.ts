import { reaction } from 'mobx'
import { MeetingLog } from '@/live/log/MeetingLog'
import type { SignalHandlers } from '@/live/signalling/signals'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import type { MeetingRoomController } from './MeetingRoomController'
import type { RoomPart } from './RoomPart'

const log = (line: string) => MeetingLog.log(`[MeetingRoom] ${line}`)

/**
 * Writes the events of the room to the meeting log. With them, whoever examines a log can tell who was the host, who
 * was muted and who was away.
 */
export class RoomLog implements RoomPart {
  readonly handlers: SignalHandlers = {
    roomUsers: ({ users, publishingUserIds }) => {
      const me = users.find(({ userId }) => userId === this.room.state.me.userId)
      log(`[SRS] Room users sync: ${users.length} users, publishing=${publishingUserIds.length}`)
      if (me) log(`Synced local role=${me.role ?? 'guest'}, chatMuted=${me.chatMuted}`)
    },
    userJoined: ({ userId }) => log(`[SRS] User joined: ${userId}`),
    userLeft: ({ userId }) => log(`[SRS] User left: ${userId}`),
    userRemoved: ({ userId }) => log(`[SRS] User removed: ${userId}`),
    streamUpdate: ({ userId, hasVideo, hasAudio, nickname }) =>
      log(
        `[SRS] Stream update received: userId=${userId}, hasVideo=${hasVideo}, hasAudio=${hasAudio}, nickname=${nickname}`,
      ),
    muteUser: ({ userId, muteType, muted }) =>
      log(`Received muteUser - userId=${userId}, muteType=${muteType}, muted=${muted}`),
    userChatMuted: ({ userId, targetUserId, chatMuted }) =>
      log(`userChatMuted - operator=${userId}, target=${targetUserId}, muted=${chatMuted}`),
    userBlacklisted: ({ userId, targetUserId, blacklisted }) =>
      log(`userBlacklisted - operator=${userId}, target=${targetUserId}, blacklisted=${blacklisted}`),
    roleChanged: ({ userId, targetUserId, role }) =>
      log(`roleChanged - operator=${userId}, target=${targetUserId}, role=${role}`),
    hostTransferred: ({ newHostId }) =>
      log(`hostTransferred - oldHost=${this.room.state.currentHostId}, newHost=${newHostId}`),
    joinRejected: ({ userId, reason }) => log(`joinRejected - userId=${userId}, reason=${reason}`),
  }

  constructor(private readonly room: MeetingRoomController) {
    reaction(
      () => lifecycle.isInFront,
      (isInFront) => log(isInFront ? 'onResumed called' : 'onPaused called - app moved to background'),
      { signal: room.signal },
    )
  }
}
