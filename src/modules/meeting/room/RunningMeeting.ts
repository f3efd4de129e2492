import { observableRef } from 'mobx'
import { account } from '@/platform/registry'
import type { MeetingRoomController } from './MeetingRoomController'

/** What a meeting's page tells of one that has just ended there. */
export interface MeetingEndedInfo {
  meetingId: string
  title: string
  /** As planned, in ms since 1970. */
  startTime: number
  durationSeconds: number
  participantCount: number
}

/** The one meeting that this phone is in, also while none of its pages is open. It ends with the login. */
export class RunningMeeting {
  /** null when there is none. */
  @observableRef accessor room: MeetingRoomController | null = null
  private endedInfo: MeetingEndedInfo | null = null

  onClose() {
    this.room?.finish()
  }

  /** Until it is over. */
  follow(room: MeetingRoomController) {
    this.room = room
    room.signal.addEventListener('abort', () => {
      this.room = null
      if (room.state.hadTranscription) this.endedInfo = endedInfoOf(room)
    })
  }

  /** Once, and to this meeting's page alone. */
  takeEndedInfo(meetingId: string): MeetingEndedInfo | null {
    const info = this.endedInfo
    this.endedInfo = null
    return info?.meetingId === meetingId ? info : null
  }
}

account.lazyPut(RunningMeeting)

function endedInfoOf({ args, state }: MeetingRoomController): MeetingEndedInfo {
  return {
    meetingId: args.meetingId ?? '',
    title: args.roomTitle,
    startTime: args.meetingStartTime ?? 0,
    durationSeconds: state.elapsedSeconds,
    participantCount: state.onlineUsers.length,
  }
}
