import { CustomType } from '@/core/messaging/CustomType'
import type { ForwardChoice } from '@/core/messaging/ForwardChoice'
import { sendToChosen } from '@/core/messaging/sendToChosen'
import { imEngine } from '@/platform/im_engine'

/** A meeting, or the recording of one, that is shown in a chat. */
interface MeetingShare {
  meetingId: string
  roomId: string
  meetingName: string
  startTime: number
  /** For a meeting in minutes, for a recording in seconds. */
  duration: number
  /** The number of a meeting's status, or the word of a recording's. */
  meetingStatus: number | string
  creatorId: string
  creatorName: string | null
}

/**
 * Sends the meeting to the chosen chats, with the user's message to it. Answers for each chat whether it has arrived.
 * `ex` goes with the notification of a meeting, not with that of a recording.
 */
export function sendMeetingShare(
  share: MeetingShare,
  chosen: ForwardChoice,
  ex?: 'meeting',
): Promise<boolean[]> {
  const { meetingId, roomId, meetingName, startTime, duration, meetingStatus, creatorId } = share
  const data = JSON.stringify({
    customType: CustomType.meetingShare,
    data: {
      meetingId,
      roomId,
      meetingName,
      startTime,
      duration,
      meetingStatus,
      creatorId,
      creatorName: share.creatorName ?? '',
    },
  })
  const description = '会议分享'
  const push = { title: description, desc: meetingName, ex }
  return sendToChosen(chosen, () => imEngine.createCustomMessage({ data, description }), push)
}
