import { reaction } from 'mobx'
import { MeetingLog } from '@/live/log/MeetingLog'
import type { SignalHandlers } from '@/live/signalling/signals'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import type { MeetingRoomController } from './MeetingRoomController'
import type { RoomPart } from './RoomPart'

const log = MeetingLog.from('MeetingRoom')

/**
 * Writes the events of the room to the meeting log. With them, whoever examines a log can tell who was the host, who
 * was muted, who sent what and who was away.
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
    streamPublished: ({ userId }) => log(`[SRS] Stream published: ${userId}`),
    streamUnpublished: ({ userId }) => log(`[SRS] Stream unpublished: ${userId}`),
    streamUpdate: ({ userId, hasVideo, hasAudio, nickname }) =>
      log(
        `[SRS] Stream update received: userId=${userId}, hasVideo=${hasVideo}, hasAudio=${hasAudio}, nickname=${nickname}`,
      ),
    screenShareStarted: ({ screenSharerId }) => log(`[SRS] Screen share started by: ${screenSharerId}`),
    screenShareStopped: ({ screenSharerId }) => log(`[SRS] Screen share stopped by: ${screenSharerId}`),
    screenShareForceStop: ({ screenSharerId, forcedStopUserId }) =>
      log(
        `[SRS] Screen share forceStop: newSharerId=${screenSharerId}, forcedStopUserId=${forcedStopUserId}`,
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
    meetingStarted: () => log('meetingStarted signal received'),
    meetingEndingSoon: () => log('meetingEndingSoon signal received'),
    meetingEnded: () => log('meetingEnded signal received - auto ending meeting'),
    chatMessage: ({ senderName, content }) =>
      log(`chatMessage received - sender=${senderName}, content=${content}`),
    chatHistory: ({ chatMessages }) => log(`chatHistory received - ${chatMessages.length} messages`),
    transcriptionStarted: ({ startedBy }) =>
      log(`transcriptionStatusChanged - active=true, startedBy=${startedBy}`),
    transcriptionStopped: () => log('transcriptionStatusChanged - active=false'),
    transcriptionStatus: ({ active, recentSegments }) =>
      log(`transcriptionStatusSync - active=${active}, segments=${recentSegments.length}`),
    summaryReady: ({ summary }) => log(`summaryReady - overview=${summary.overview.slice(0, 50)}...`),
    recordingReady: ({ ossUrl }) => log(`recordingReady - ossUrl=${ossUrl}`),
    recordingStatus: ({ userId, recordingStatus }) =>
      log(`recording status synced - status=${recordingStatus}, recorderId=${userId}`),
  }

  constructor(private readonly room: MeetingRoomController) {
    const { state, media, signal } = room
    log(`Init mute state: isHost=${state.isHost}, isMuted=${!media.current.hasAudio}`)
    reaction(
      () => lifecycle.isInFront,
      (isInFront) => log(isInFront ? 'onResumed called' : 'onPaused called - app moved to background'),
      { signal },
    )
    reaction(
      () => state.isMinimized,
      (isMinimized) => log(`[Float] Floating window ${isMinimized ? 'shown' : 'hidden'}`),
      { signal },
    )
    reaction(
      () => state.isConnected,
      (isConnected) => log(isConnected ? 'Connected' : 'Connection lost'),
      { signal },
    )
  }
}
