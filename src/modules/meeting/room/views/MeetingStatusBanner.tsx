import { AudioLines, CircleAlert, CircleDot, type LucideIcon, X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { useController } from '@/platform/registry'
import { MeetingRoomController } from '../MeetingRoomController'
import styles from './MeetingStatusBanner.module.css'

/** Tells everybody that the meeting is being recorded and written down, and where to find the result. */
export const MeetingStatusBanner = observer(function MeetingStatusBanner() {
  const { state, recording, transcription } = useController(MeetingRoomController)
  const { recordingStatus, isTranscribing, transcriptionStopped, picture } = state
  // Without a recording the banner doesn't show, even if a transcript is being written.
  if (recordingStatus === 'deleted') return null
  if (transcriptionStopped && !isTranscribing) {
    return (
      <button
        type="button"
        className={styles.tip}
        // With a camera picture the banner is narrower, because the participants stand at the picture's edge.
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
        <Chip icon={AudioLines} label="转写中" onPress={() => transcription.openTranscript()} />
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
