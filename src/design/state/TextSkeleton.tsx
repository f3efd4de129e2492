import { Skeleton } from './Skeleton'
import styles from './TextSkeleton.module.css'

/** A text that is on its way. */
export const TextSkeleton = () => (
  <div className={styles.text} role="status" aria-label="加载中">
    <Skeleton width={160} height={18} />
    {Array.from({ length: 8 }, (_, i) => (
      <Skeleton key={i} height={12} />
    ))}
  </div>
)
