import { observer } from 'mobx-react-lite'
import { FadingCircle } from '../spinner/FadingCircle'
import styles from './FeedbackOverlay.module.css'
import { Helper } from './Helper'

/** Draws the toast and the loading indicator over everything; the root holds it once. */
export const FeedbackOverlay = observer(function FeedbackOverlay() {
  const { content, isVisible } = Helper
  return (
    <div className={styles.layer} data-visible={isVisible ? '' : undefined} role="status">
      {content && (
        <div className={styles.box} data-kind={content.kind}>
          {content.kind === 'loading' &&
            (content.progress === undefined ? (
              <FadingCircle />
            ) : (
              <ProgressRing progress={content.progress} />
            ))}
          {content.kind === 'error' && (
            <svg className={styles.cross} viewBox="0 0 24 24" aria-hidden="true">
              <path d="M5 5l14 14M19 5L5 19" />
            </svg>
          )}
          {content.text}
        </div>
      )}
    </div>
  )
})

function ProgressRing({ progress }: { progress: number }) {
  return (
    <svg className={styles.progress} viewBox="0 0 50 50" aria-hidden="true">
      <circle cx="25" cy="25" r="22" pathLength="1" />
      <circle cx="25" cy="25" r="22" pathLength="1" strokeDasharray={`${progress} 1`} />
    </svg>
  )
}
