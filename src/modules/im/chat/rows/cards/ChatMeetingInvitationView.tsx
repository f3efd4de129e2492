import * as z from 'zod/mini'
import { parseCustomMessage } from '@/im_common/messages/parseCustomMessage'
import { formatTime } from '@/platform/time/formatTime'
import type { RowProps } from '../RowProps'
import { PictureCard } from './PictureCard'
import meeting from './pictures/meeting.svg'

const Invitation = z.object({ meetingName: z.string(), startTime: z.int(), endTime: z.int() })

/** An invitation that lacks its name or a time isn't shown at all. */
export function ChatMeetingInvitationView({ message }: RowProps) {
  const { data } = Invitation.safeParse(parseCustomMessage(message)?.data)
  if (!data) return null
  const [start, end] = [data.startTime, data.endTime].map((time) => formatTime(time, 'yyyy-MM-dd HH:mm'))
  return <PictureCard picture={meeting} title={data.meetingName} detail={`会议时间:${start} - ${end}`} />
}
