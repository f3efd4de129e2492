import { observableRef } from 'mobx'
import { account } from '@/platform/registry'
import type { EndedMeeting } from '../share/MeetingEndedSheet'
import type { MeetingRoomController } from './MeetingRoomController'

/** The page offers to share a meeting only within this time after its end. */
const JUST_ENDED_MS = 10_000

/** What the dialog after a meeting tells about it. */
interface MeetingEndedInfo extends EndedMeeting {
  meetingId: string
  /** The end of the meeting, in ms since 1970. */
  endedAt: number
}

/** The meeting that this phone is in, also while none of its pages is open. It ends when the user signs out. */
export class RunningMeeting {
  /** The running meeting; null if there is none. */
  @observableRef accessor room: MeetingRoomController | null = null
  private endedInfo: MeetingEndedInfo | null = null

  onClose() {
    this.room?.finish()
  }

  /** Keeps this meeting as the running one until it ends. */
  follow(room: MeetingRoomController) {
    this.room = room
    room.signal.addEventListener('abort', () => {
      if (room.state.hadTranscription) this.endedInfo = endedInfoOf(room)
      // Last, because the meeting's own page may be open below the small card, and reads `endedInfo` as soon as `room`
      // changes.
      this.room = null
    })
  }

  /** Gives the information about a meeting that has just ended, only once, and only to the page of that meeting. */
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
