import { Film, Play } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { MeetingRecording } from '@/api/records/meeting/MeetingRecording'
import { GradientButton } from '@/design/button/GradientButton'
import { Card } from '@/design/form/Card'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { shortText } from '../../lengthTexts'
import { MeetingDetailController } from './MeetingDetailController'
import styles from './RecordingCard.module.css'

const STATES: Partial<Record<MeetingRecording['status'], { badge: string; colour: string; hint?: string }>> =
  {
    merging: { badge: '回放合成中', colour: '#f39c12', hint: '回放正在合成中，请稍后查看' },
    completed: { badge: '已合成', colour: '#27ae60' },
    failed: { badge: '合成失败', colour: '#e74c3c', hint: '回放合成失败，可尝试重新合成' },
  }

/** The recording of an ended meeting, if there is one. */
export const RecordingCard = observer(function RecordingCard() {
  const { recording, meetingId } = useController(MeetingDetailController)
  const { status, fileUrl, durationSeconds } = recording.value?.found ?? {}
  const state = status && STATES[status]
  if (!state || (!fileUrl && status !== 'merging')) return null
  return (
    <Card gap={12}>
      <div className={styles.head}>
        <Icon of={Film} size={20} className={styles.film} />
        <h3>会议回放</h3>
        <span style={{ '--colour': state.colour }}>{state.badge}</span>
      </div>
      {durationSeconds ? <p className={styles.hint}>时长 {shortText(durationSeconds)}</p> : null}
      {state.hint ? (
        <p className={styles.hint} style={status === 'failed' ? { color: state.colour } : undefined}>
          {state.hint}
        </p>
      ) : (
        <GradientButton background="#6c5ce7" onPress={() => nav.to('/meeting/playback', meetingId)}>
          <Icon of={Play} size={16} filled />
          查看回放
        </GradientButton>
      )}
    </Card>
  )
})
