import { AudioLines, CircleDot, type LucideIcon, MessageCircleMore } from 'lucide-react'
import type { RecordingStatus } from '@/api/records/meeting/MeetingRecording'
import { SheetFrame } from '@/design/dialog/SheetFrame'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import type { MeetingRoomController } from '../MeetingRoomController'
import styles from './MeetingMoreSheet.module.css'

interface MeetingMoreAction {
  label: string
  icon: LucideIcon
  /** The colour of the icon. It is read once, when the sheet opens. */
  colorOf?: (room: MeetingRoomController) => string | undefined
  /** Runs after the sheet has closed. */
  run: (room: MeetingRoomController) => void
}

const RECORDING_COLORS: Partial<Record<RecordingStatus, string>> = {
  recording: 'var(--color-error)',
  paused: 'var(--color-label)',
}

/** The actions behind the "more" button. */
const moreActions: MeetingMoreAction[] = [
  { label: '聊天', icon: MessageCircleMore, run: ({ chat }) => chat.open() },
  { label: '转写', icon: AudioLines, run: ({ transcription }) => transcription.startOrOpen() },
  {
    label: '录制',
    icon: CircleDot,
    colorOf: ({ state }) => RECORDING_COLORS[state.recordingStatus],
    run: ({ recording }) => recording.showRecordingActionSheet(),
  },
]

export const MeetingMoreSheet = {
  async show(room: MeetingRoomController) {
    const chosen = await nav.show<MeetingMoreAction>((close) => <Sheet room={room} onClose={close} />, {
      kind: 'sheet',
    })
    chosen?.run(room)
  },
}

const Sheet = (props: { room: MeetingRoomController; onClose: (chosen?: MeetingMoreAction) => void }) => (
  <SheetFrame title="更多" onClose={() => props.onClose()}>
    <div className={styles.grid}>
      {moreActions.map((action) => (
        <button key={action.label} type="button" onClick={() => props.onClose(action)}>
          <span style={{ color: action.colorOf?.(props.room) }}>
            <Icon of={action.icon} size={26} />
          </span>
          <b>{action.label}</b>
        </button>
      ))}
    </div>
  </SheetFrame>
)
