import * as z from 'zod/mini'
import { text, whole } from '@/api/records/atoms'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { formatTime } from '@/platform/time/formatTime'
import type { RowProps } from '../RowProps'
import { PictureCard } from './PictureCard'
import meeting from './pictures/meeting.svg'

const Invitation = z.object({
  meetingName: z.catch(text, ''),
  startTime: z.catch(whole, 0),
  endTime: z.catch(whole, 0),
})

/** The invitation to a meeting. It opens the meeting even if the sender's phone has left out some of the details. */
export function ChatMeetingInvitationView({ message }: RowProps) {
  const { data } = Invitation.safeParse(parseCustomMessage(message)?.data)
  if (!data) return null
  const [start, end] = [data.startTime, data.endTime].map((time) =>
    time ? formatTime(time, 'yyyy-MM-dd HH:mm') : '',
  )
  return <PictureCard picture={meeting} title={data.meetingName} detail={`会议时间:${start} - ${end}`} />
}
