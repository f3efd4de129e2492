import { BackButton } from '../bar/BackButton'
import { XGradientButton } from '../button/XGradientButton'
import styles from './PendingPage.module.css'

/** Stands in for a page whose module is on its way, or didn't arrive. */
export function PendingPage({ onRetry }: { onRetry?: () => void }) {
  if (!onRetry) return <div className={styles.spinner} role="status" aria-label="加载中" />
  return (
    <div className={styles.failed}>
      <div className={styles.back}>
        <BackButton />
      </div>
      <p>页面加载失败，请检查网络</p>
      <XGradientButton width={120} onPress={onRetry}>
        重新加载
      </XGradientButton>
    </div>
  )
}
