import * as z from 'zod/mini'
import { text, whole } from '@/api/records/atoms'
import { parseCustomMessage } from '@/core/messaging/parseCustomMessage'
import { formatTime } from '@/platform/time/formatTime'
import type { RowProps } from '../RowProps'
import { PictureCard } from './PictureCard'
import meeting from './pictures/meeting.svg'

const Share = z.object({ meetingName: z.catch(text, ''), startTime: z.catch(whole, 0) })

export function ChatMeetingShareItemView({ message }: RowProps) {
  const { data } = Share.safeParse(parseCustomMessage(message)?.data ?? {})
  if (!data) return null
  const start = data.startTime ? formatTime(data.startTime, 'MM-dd HH:mm') : ''
  return <PictureCard picture={meeting} title={data.meetingName} detail={start} />
}
