import type { MeetingRecord } from '@/api/records/meeting/MeetingRecording'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { AvatarView } from '@/design/avatar/AvatarView'
import transcription from '@/modules/meeting/share/transcription.svg'
import { nav } from '@/platform/navigation'
import { formatTime } from '@/platform/time/formatTime'
import { badgeText } from '../../lengthTexts'
import styles from './RecordItem.module.css'

/** A past meeting in the list. A tap opens its recording, summary and transcript. */
export function RecordItem({ record }: { record: MeetingRecord }) {
  const { meetingName, creatorName, creatorAvatar, startTime, durationSeconds } = record
  return (
    <button type="button" className={styles.record} onClick={() => nav.to('/meeting/record/detail', record)}>
      <span className={styles.thumbnail}>
        <NetworkPicture
          ring
          src={(record.recordType && record.thumbnailUrl) || undefined}
          instead={<img src={transcription} alt="" />}
          className={styles.picture}
        />
        <span className={styles.length}>{badgeText(durationSeconds)}</span>
      </span>
      <span className={styles.text}>
        <strong>{meetingName}</strong>
        <span className={styles.origin}>
          <AvatarView url={creatorAvatar} size={16} />
          <span>{creatorName || '未知'}</span>
          <span>| {startTime > 0 && formatTime(startTime, 'MM-dd HH:mm')}</span>
        </span>
      </span>
    </button>
  )
}
