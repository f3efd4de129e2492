import { Skeleton } from '@/design/state/Skeleton'
import styles from './FeedSkeleton.module.css'

/** Products in two columns that are on their way. */
export function FeedSkeleton() {
  return (
    <div className={styles.feed}>
      {Array.from({ length: 6 }, (_, i) => (
        <div key={i} className={styles.card}>
          <Skeleton height={182} radius={12} />
          <Skeleton height={14} />
          <Skeleton width={60} height={10} />
          <Skeleton width={80} height={20} />
        </div>
      ))}
    </div>
  )
}
