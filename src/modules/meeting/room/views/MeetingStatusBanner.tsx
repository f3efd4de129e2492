import { AudioLines, CircleAlert, CircleDot, type LucideIcon, X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { useController } from '@/platform/registry'
import { MeetingRoomController } from '../MeetingRoomController'
import styles from './MeetingStatusBanner.module.css'

/** Tells everybody that what is said is being kept, and where it will be found. */
export const MeetingStatusBanner = observer(function MeetingStatusBanner() {
  const { state, recording, transcription } = useController(MeetingRoomController)
  const { recordingStatus, isTranscribing, transcriptionStopped, picture } = state
  // A transcript alone is announced nowhere.
  if (recordingStatus === 'deleted') return null
  if (transcriptionStopped && !isTranscribing) {
    return (
      <button
        type="button"
        className={styles.tip}
        // Beside the people at the picture's edge.
        data-narrow={picture?.kind === 'camera' ? '' : undefined}
        onClick={() => {
          state.transcriptionStopped = false
        }}
      >
        <Icon of={CircleAlert} size={16} className={styles.mark} />
        <span>会议结束后可在"会议录制"查看转写文件</span>
        <Icon of={X} size={14} />
      </button>
    )
  }
  return (
    <div className={styles.chips}>
      {recordingStatus === 'recording' && (
        <Chip icon={CircleDot} label="录制中" onPress={() => recording.showRecordingActionSheet()} />
      )}
      {isTranscribing && (
        <Chip icon={AudioLines} label="转写中" onPress={() => transcription.openTranscriptionPanel()} />
      )}
    </div>
  )
})

function Chip({ icon, label, onPress }: { icon: LucideIcon; label: string; onPress: () => void }) {
  return (
    <button type="button" className={styles.chip} onClick={onPress}>
      <Icon of={icon} size={12} />
      {label}
    </button>
  )
}
