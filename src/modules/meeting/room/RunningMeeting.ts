import { observableRef } from 'mobx'
import { account } from '@/platform/registry'
import type { EndedMeeting } from '../share/MeetingEndedSheet'
import type { MeetingRoomController } from './MeetingRoomController'

/** Later nobody thinks of it any more. */
const JUST_ENDED_MS = 10_000

/** What a meeting's page tells of one that has just ended there. */
interface MeetingEndedInfo extends EndedMeeting {
  meetingId: string
  /** In ms since 1970. */
  endedAt: number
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
      if (room.state.hadTranscription) this.endedInfo = endedInfoOf(room)
      // Its page may lie open under the small window, and looks at once what there is to tell.
      this.room = null
    })
  }

  /** Once, right after its end, and to this meeting's page alone. */
  takeEndedInfo(meetingId: string): MeetingEndedInfo | null {
    const info = this.endedInfo
    this.endedInfo = null
    return info?.meetingId === meetingId && Date.now() < info.endedAt + JUST_ENDED_MS ? info : null
  }
}

account.lazyPut(RunningMeeting)

function endedInfoOf({ args, state }: MeetingRoomController): MeetingEndedInfo {
  return {
    meetingId: args.meetingId ?? '',
    endedAt: Date.now(),
    title: args.roomTitle,
    startTime: args.meetingStartTime ?? 0,
    durationSeconds: state.elapsedSeconds,
    participantCount: state.onlineUsers.length,
  }
}
