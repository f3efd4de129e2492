import {
  CircleAlert,
  CirclePlay,
  Clock,
  Download,
  EllipsisVertical,
  Film,
  Hourglass,
  Share2,
  Trash2,
} from 'lucide-react'
import type { MeetingRecording, RecordingStatus } from '@/api/records/meeting/MeetingRecording'
import { Icon } from '@/design/icon/Icon'
import { PopButton } from '@/design/popup_menu/PopButton'
import { useController } from '@/platform/registry'
import { formatTime } from '@/platform/time/formatTime'
import { roughText } from '../../lengthTexts'
import { MyRecordingsController } from './MyRecordingsController'
import styles from './RecordingCard.module.css'

interface Look {
  icon: Parameters<typeof Icon>[0]['of']
  color: string
  badge?: string
}

const LOOKS: Partial<Record<RecordingStatus, Look>> = {
  merging: { icon: Hourglass, color: '#f39c12', badge: '合成中' },
  completed: { icon: CirclePlay, color: '#27ae60', badge: '已合成' },
  failed: { icon: CircleAlert, color: '#e74c3c', badge: '失败' },
}
const OTHER: Look = { icon: Film, color: '#6c5ce7' }

export function RecordingCard({ recording }: { recording: MeetingRecording }) {
  const mine = useController(MyRecordingsController)
  const { meetingName, durationSeconds, startTime, status } = recording
  const { icon, color, badge } = LOOKS[status] ?? OTHER
  return (
    <article className={styles.row} style={{ '--status': color }}>
      <button type="button" className={styles.recording} onClick={() => mine.open(recording)}>
        <Icon of={icon} size={32} weight={1.6} className={styles.icon} />
        <span className={styles.text}>
          <strong>{meetingName || '未命名录制'}</strong>
          <span className={styles.facts}>
            <Icon of={Clock} size={12} />
            {roughText(durationSeconds)}
            {badge && <b>{badge}</b>}
          </span>
          {startTime !== null && <time>{formatTime(startTime, 'yyyy-MM-dd HH:mm')}</time>}
        </span>
      </button>
      <PopButton
        label="更多"
        menus={[
          // The first two entries do nothing yet.
          { icon: Share2, text: '分享', onTap: () => {} },
          { icon: Download, text: '下载', onTap: () => {} },
          { icon: Trash2, text: '删除', onTap: () => void mine.remove(recording) },
        ]}
      >
        <span className={styles.more}>
          <Icon of={EllipsisVertical} size={20} />
        </span>
      </PopButton>
    </article>
  )
}
