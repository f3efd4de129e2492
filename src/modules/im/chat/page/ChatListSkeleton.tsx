import { Skeleton } from '@/design/state/Skeleton'
import styles from './ChatListSkeleton.module.css'

const ROWS = Array.from({ length: 10 }, (_, at) => at)

/** Grey shapes in place of the messages, shown only if loading takes a while. */
export function ChatListSkeleton() {
  return (
    <div className={styles.list} role="status" aria-label="加载中">
      {ROWS.map((at) => (
        <div key={at} className={styles.row}>
          <Skeleton width={38} height={38} radius={19} className={styles.block} />
          <Skeleton width={at % 2 ? 130 : 170} height={14} radius={7} className={styles.block} />
        </div>
      ))}
    </div>
  )
}
