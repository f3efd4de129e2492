import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { AvatarView } from '@/design/avatar/AvatarView'
import { LongList } from '@/design/refresh/LongList'
import { RefreshView } from '@/design/refresh/RefreshView'
import { retries } from '@/design/refresh/retries'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { useController } from '@/platform/registry'
import { formatTime } from '@/platform/time/formatTime'
import { NothingHere } from '../NothingHere'
import { MeetingRecordDetailController } from './MeetingRecordDetailController'
import type { Sentence } from './Sentence'
import { SpokenTranscript } from './SpokenTranscript'
import styles from './TranscriptTab.module.css'

/** The transcript of the meeting. If there is a film, the transcript follows it. */
export const TranscriptTab = observer(function TranscriptTab() {
  const { transcript, sentences, hasFilm } = useController(MeetingRecordDetailController)
  return (
    <LoadedView of={transcript} waiting={<ListSkeleton picture={32} />} onRetry={() => retries.tell()}>
      {() => {
        if (!sentences.length) return <NothingHere>{hasFilm ? '暂无转写文本' : '暂无转写内容'}</NothingHere>
        if (hasFilm) return <SpokenTranscript />
        return (
          <RefreshView className={styles.list}>
            <LongList items={sentences}>
              {(sentence, at) => <PlainSentence key={at} sentence={sentence} />}
            </LongList>
          </RefreshView>
        )
      }}
    </LoadedView>
  )
})

const PlainSentence = ({ sentence }: { sentence: Sentence }) => (
  <div className={styles.sentence}>
    <AvatarView url={sentence.avatarUrl} size={32} />
    <div>
      <p className={styles.speaker}>
        <span>{sentence.nickname}</span> · {formatTime(sentence.saidAt, 'HH:mm')}
      </p>
      <p className={styles.text}>{sentence.text}</p>
    </div>
  </div>
)
