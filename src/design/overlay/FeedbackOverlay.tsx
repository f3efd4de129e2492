import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { holdOffSecondTap, nav } from '@/platform/navigation'
import { FadingCircle } from '../spinner/FadingCircle'
import { CopyNoticeView } from './CopyNoticeView'
import styles from './FeedbackOverlay.module.css'
import { type Feedback, feedback } from './feedback'
import { Ring } from './showRing'

/** Draws toast, loading indicator and copy notice over everything; the root holds it once. */
export const FeedbackOverlay = observer(function FeedbackOverlay() {
  const { content, isVisible } = feedback
  const isLoading = feedback.shown?.kind === 'loading'
  const isShown = isVisible && !nav.isBehind(content?.page)
  // When a load ends, the page takes taps again. The second tap of a double tap is held off, since it was meant for
  // what has just been done.
  useEffect(() => (isLoading ? holdOffSecondTap : undefined), [isLoading])
  return (
    <>
      <div className={styles.layer} data-visible={isShown ? '' : undefined} role="status">
        {content && (
          <div className={styles.box} data-kind={content.kind}>
            <Sign content={content} />
            {content.text}
            {content.stop && (
              <button type="button" className={styles.stop} onClick={content.stop}>
                取消
              </button>
            )}
          </div>
        )}
      </div>
      <Ring />
      <CopyNoticeView />
    </>
  )
})

function Sign({ content: { kind, progress } }: { content: Feedback }) {
  if (kind === 'toast') return null
  return progress === undefined ? <FadingCircle /> : <ProgressRing progress={progress} />
}

function ProgressRing({ progress }: { progress: number }) {
  return (
    <svg className={styles.progress} viewBox="0 0 50 50" aria-hidden="true">
      <circle cx="25" cy="25" r="22" pathLength="1" />
      <circle cx="25" cy="25" r="22" pathLength="1" strokeDasharray={`${progress} 1`} />
    </svg>
  )
}
