import { MeetingStatus } from '@/api/records/meeting/NewMeeting'

interface State {
  text: string
  /** The text of the button that enters the meeting. */
  joinText: string
  isOpen?: boolean
}

const STATES: Record<number, State> = {
  [MeetingStatus.notStarted]: { text: '未开始', joinText: '等待开始', isOpen: true },
  [MeetingStatus.running]: { text: '进行中', joinText: '进入会议', isOpen: true },
  [MeetingStatus.ended]: { text: '已结束', joinText: '会议已结束' },
  [MeetingStatus.cancelled]: { text: '已取消', joinText: '会议已取消' },
  [MeetingStatus.expired]: { text: '已过期', joinText: '会议已过期' },
}

/** The state of a meeting as the page shows it, and whether the user can enter the meeting. */
export const stateOf = ({ meetingStatus }: { meetingStatus: number }): State =>
  STATES[meetingStatus] ?? { text: '未知', joinText: '会议已过期' }
