import { CustomType } from '@/core/messaging/CustomType'
import type { ForwardChoice } from '@/core/messaging/ForwardChoice'
import { sendToChosen } from '@/modules/im/messages/sendToChosen'
import { imEngine } from '@/platform/im_engine'

/** A meeting, or the recording of one, as it is shown to others. */
interface MeetingShare {
  meetingId: string
  roomId: string
  meetingName: string
  startTime: number
  /** Of a meeting in minutes, of a recording in seconds. */
  duration: number
  /** Of a meeting its number, of a recording its word. */
  meetingStatus: number | string
  creatorId: string
  creatorName: string | null
}

/** Sends it to the chosen chats, with the words that go with it. Answers for each whether it has arrived. */
export function sendMeetingShare(
  share: MeetingShare,
  chosen: ForwardChoice,
  { ex }: { ex?: 'meeting' } = {},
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
  return sendToChosen(chosen, () => imEngine.createCustomMessage({ data, description }), {
    title: description,
    desc: meetingName,
    ex,
  })
}
