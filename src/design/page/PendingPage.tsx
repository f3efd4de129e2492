import { useEffect, useRef } from 'react'
import { pause } from '@/platform/time/pause'
import { BackButton } from '../bar/BackButton'
import { GradientButton } from '../button/GradientButton'
import { retries } from '../refresh/retries'
import styles from './PendingPage.module.css'

/** Shows while a page's module is loading, or a button to try again if it hasn't arrived. */
export function PendingPage({ onRetry }: { onRetry?: () => void }) {
  if (onRetry) return <FailedPage onRetry={onRetry} />
  return (
    <div className={styles.page}>
      <WayBack />
      <div className={styles.spinner} role="status" aria-label="加载中" />
    </div>
  )
}

/** The back button. The bottom page has none. */
function WayBack() {
  return (
    <div className={styles.back}>
      <BackButton always={false} />
    </div>
  )
}

function FailedPage({ onRetry }: { onRetry: () => void }) {
  const frame = useRef<HTMLDivElement>(null)
  useEffect(
    () =>
      retries.follow(async () => {
        // Whatever tells of a retry may also bring another tab into view: that comes first.
        await pause(0)
        // A page that nobody sees isn't worth what it may take to bring it, such as a reload.
        if (frame.current && !frame.current.closest('[inert], [aria-hidden]')) onRetry()
      }),
    [onRetry],
  )
  return (
    <div ref={frame} className={`${styles.page} ${styles.failed}`}>
      <WayBack />
      <p>页面加载失败，请检查网络</p>
      <GradientButton width={120} onPress={onRetry}>
        重新加载
      </GradientButton>
    </div>
  )
}
