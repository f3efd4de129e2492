import styles from './ListSkeleton.module.css'
import { Skeleton } from './Skeleton'

interface Props {
  rows?: number
  /** The side of the picture at the start of a row, in units of the design. */
  picture?: number
}

/** A list that is on its way: rows with a picture and two lines. */
export function ListSkeleton({ rows = 6, picture = 48 }: Props) {
  return (
    <div className={styles.list} role="status" aria-label="加载中">
      {Array.from({ length: rows }, (_, i) => (
        <div key={i} className={styles.row}>
          <Skeleton width={picture} height={picture} radius={8} />
          <div className={styles.lines}>
            <Skeleton width={120} height={14} />
            <Skeleton height={12} />
          </div>
        </div>
      ))}
    </div>
  )
}
