import { computed } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { Virtualizer, type VirtualizerHandle } from 'virtua'
import { AvatarView } from '@/design/avatar/AvatarView'
import { ListRows } from '@/design/refresh/ListRows'
import { useController } from '@/platform/registry'
import { formatTime } from '@/platform/time/formatTime'
import { followSpeech } from './followSpeech'
import { MeetingRecordDetailController } from './MeetingRecordDetailController'
import type { Sentence } from './Sentence'
import styles from './SpokenTranscript.module.css'

/**
 * The transcript beside a film. The sentence that is being said is marked and scrolled into view, and a tap on a
 * sentence plays it.
 */
export const SpokenTranscript = observer(function SpokenTranscript() {
  const detail = useController(MeetingRecordDetailController)
  const scroller = useRef<HTMLDivElement>(null)
  const list = useRef<VirtualizerHandle>(null)
  useLayoutEffect(() => followSpeech(scroller.current!, list.current!, () => detail.currentIndex), [detail])
  return (
    <div ref={scroller} className={styles.list}>
      <Virtualizer as={ListRows} ref={list} data={detail.sentences}>
        {(sentence, index) => <SpokenSentence key={index} sentence={sentence} index={index} />}
      </Virtualizer>
    </div>
  )
})

const SpokenSentence = observer(function SpokenSentence({
  sentence,
  index,
}: {
  sentence: Sentence
  index: number
}) {
  const detail = useController(MeetingRecordDetailController)
  // Each row watches only whether it is the marked one, so that a change draws two rows, not the whole list.
  const [isHeard] = useState(() => computed(() => detail.currentIndex === index))
  const { avatarUrl, nickname, saidAt, text } = sentence
  return (
    <button
      type="button"
      className={styles.sentence}
      aria-current={isHeard.get() || undefined}
      onClick={() => detail.seekToSegment(index)}
    >
      <span className={styles.head}>
        <AvatarView url={avatarUrl} nickname={nickname || '?'} size={24} className={styles.avatar} />
        <strong>{nickname}</strong>
        <time>{formatTime(saidAt, 'HH:mm')}</time>
      </span>
      {text}
    </button>
  )
})
