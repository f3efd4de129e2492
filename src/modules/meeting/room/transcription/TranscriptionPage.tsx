import { Captions, Play, Square } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { TranscriptionSegment } from '@/api/records/meeting/TranscriptionSegment'
import { AvatarView } from '@/design/avatar/AvatarView'
import { AppBar } from '@/design/bar/AppBar'
import { Icon } from '@/design/icon/Icon'
import { EndFollower } from '@/design/refresh/EndFollower'
import { GrowingList } from '@/design/refresh/GrowingList'
import { definePage } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { formatTime } from '@/platform/time/formatTime'
import { colorOf } from '../../participants/standIn'
import { bindRoom } from '../bindRoom'
import { MeetingRoomController } from '../MeetingRoomController'
import styles from './TranscriptionPage.module.css'

const SPEAKER_COLORS = [
  '#6c5ce7',
  '#0984e3',
  '#00b894',
  '#fdcb6e',
  '#e17055',
  '#667eea',
  '#764ba2',
  '#f5576c',
]

/** The transcript of the running meeting, which grows while people speak. */
const TranscriptionPage = observer(function TranscriptionPage() {
  const { state, transcription } = useController(MeetingRoomController)
  const { isTranscribing, transcriptionSegments } = state
  const [end] = useState(() => new EndFollower())
  return (
    <div className={styles.page}>
      <AppBar
        title="转写详情"
        background="#fff"
        actions={
          <div className={styles.switch}>
            文字转写
            <button
              type="button"
              aria-label={isTranscribing ? '停止转写' : '开始转写'}
              data-on={isTranscribing ? '' : undefined}
              onClick={() => transcription.toggleTranscription()}
            >
              <Icon of={isTranscribing ? Square : Play} size={14} filled />
            </button>
          </div>
        }
      />
      <main>
        {transcriptionSegments.length ? (
          <GrowingList items={transcriptionSegments} end={end} label="转写内容">
            {(segment) => <Sentence key={segment.segmentId} segment={segment} />}
          </GrowingList>
        ) : (
          <div className={styles.nothing}>
            <Icon of={Captions} size={48} weight={1.5} />
            {isTranscribing ? '正在聆听中...' : '暂无转写内容'}
          </div>
        )}
      </main>
    </div>
  )
})

/** A sentence of the transcript. While it is still growing, a cursor stands at its end. */
const Sentence = observer(function Sentence({ segment }: { segment: TranscriptionSegment }) {
  const { nickname, avatarUrl, timestamp, text, isFinal } = segment
  const color = colorOf(nickname, SPEAKER_COLORS)
  return (
    <div className={styles.sentence} style={{ '--speaker': color }}>
      <AvatarView url={avatarUrl} size={avatarUrl ? 42 : 36} className={styles.avatar} />
      <div>
        <small>
          <span>{nickname}</span> · {formatTime(timestamp, 'HH:mm')}
        </small>
        <p data-selectable data-final={isFinal ? '' : undefined}>
          {text}
        </p>
      </div>
    </div>
  )
})

/** `bindRoom`, because after a reload this page may be restored before the meeting's own one. */
export default definePage<'/meeting/transcription'>({
  bind: bindRoom,
  view: TranscriptionPage,
})
