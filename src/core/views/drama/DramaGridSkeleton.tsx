import { Skeleton } from '@/design/state/Skeleton'
import styles from './DramaGridSkeleton.module.css'

/** Dramas that are on their way, in the shape of their tiles. */
export const DramaGridSkeleton = ({ columns = 3 }: { columns?: 2 | 3 }) => (
  <div className={styles.grid} style={{ '--columns': columns }} role="status" aria-label="加载中">
    {Array.from({ length: columns * 2 }, (_, i) => (
      <div key={i} className={styles.tile}>
        <Skeleton height={columns === 2 ? 250 : 160} radius={6} />
        <Skeleton height={14} />
        <Skeleton width={60} height={10} />
      </div>
    ))}
  </div>
)
