import { Share2 } from 'lucide-react'
import { Button } from '@/design/button/Button'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import { formatTime } from '@/platform/time/formatTime'
import styles from './MeetingEndedSheet.module.css'
import transcription from './transcription.svg'

export interface EndedMeeting {
  title: string
  /** The planned beginning, in ms since 1970. */
  startTime: number
  durationSeconds: number
  participantCount: number
}

/** After a meeting, asks the user whether to share it. */
export const MeetingEndedSheet = {
  /** Answers whether the user wants to share the meeting. */
  async show(meeting: EndedMeeting): Promise<boolean> {
    const shares = await nav.show<true>((close) => <Sheet meeting={meeting} onClose={close} />, {
      kind: 'sheet',
    })
    return shares === true
  },
}

const Sheet = ({ meeting, onClose }: { meeting: EndedMeeting; onClose: (shares?: true) => void }) => (
  <SheetFrame
    title="会议已结束"
    onClose={() => onClose()}
    footer={
      <Button className={styles.share} onClick={() => onClose(true)}>
        <Icon of={Share2} size={18} />
        分享
      </Button>
    }
  >
    <div className={styles.card}>
      <img src={transcription} alt="" />
      <div>
        <h3>{meeting.title}</h3>
        <p>{endedText(meeting)}</p>
      </div>
    </div>
  </SheetFrame>
)

/** The beginning, the number of people and the length, such as "2025-03-07 09:05 · 3人参会 · 时长1小时2分". */
export function endedText({ startTime, participantCount, durationSeconds }: EndedMeeting): string {
  const parts = [formatTime(startTime, 'yyyy-MM-dd HH:mm')]
  if (participantCount > 0) parts.push(`${participantCount}人参会`)
  if (durationSeconds > 0) {
    const [hours, minutes] = [Math.floor(durationSeconds / 3600), Math.floor(durationSeconds / 60) % 60]
    parts.push(`时长${hours ? `${hours}小时` : ''}${minutes}分`)
  }
  return parts.join(' · ')
}
