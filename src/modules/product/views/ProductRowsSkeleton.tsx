import { Skeleton } from '@/design/state/Skeleton'
import styles from './ProductRow.module.css'

/** Grey blocks in the places of a product list's parts while it loads. */
export function ProductRowsSkeleton() {
  return (
    <div role="status" aria-label="加载中">
      {Array.from({ length: 7 }, (_, i) => (
        <div key={i} className={styles.row}>
          <div className={styles.product}>
            <Skeleton width={100} height={100} radius={12} />
            <div className={`${styles.texts} ${styles.pending}`}>
              <Skeleton height={16} />
              <Skeleton width={70} height={12} />
              <Skeleton width={90} height={22} className={styles.prices} />
            </div>
          </div>
        </div>
      ))}
    </div>
  )
}
