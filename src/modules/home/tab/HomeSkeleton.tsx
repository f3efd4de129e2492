import { useEffect, useState } from 'react'
import { FeedSkeleton } from '@/core/views/FeedSkeleton'
import { Skeleton } from '@/design/state/Skeleton'
import styles from './HomeSkeleton.module.css'

/** The grey blocks show themselves after this time. */
const NOTICEABLE_MS = 100

/**
 * Grey blocks in the places of a tab's content while it loads. If the content comes quickly, the blocks don't show at
 * all.
 */
export function HomeSkeleton({ isFeatured }: { isFeatured: boolean }) {
  const [isDue, setDue] = useState(false)
  useEffect(() => {
    const timer = setTimeout(setDue, NOTICEABLE_MS, true)
    return () => clearTimeout(timer)
  }, [])
  return (
    <div className={styles.page} role="status" aria-label="加载中">
      {isDue && <Blocks isFeatured={isFeatured} />}
    </div>
  )
}

function Blocks({ isFeatured }: { isFeatured: boolean }) {
  return (
    <>
      {isFeatured ? (
        <div className={styles.banner}>
          <Skeleton height={120} radius={10} />
        </div>
      ) : (
        <div className={styles.categories}>
          {Array.from({ length: 5 }, (_, i) => (
            <Skeleton key={i} width={50} height={50} radius={25} />
          ))}
        </div>
      )}
      <div className={styles.venues}>
        <Skeleton height={isFeatured ? 308 : 149} radius={12} />
        <div>
          {(isFeatured ? [0, 1] : [0]).map((i) => (
            <Skeleton key={i} height={149} radius={12} />
          ))}
        </div>
      </div>
      {isFeatured && <div className={styles.strip} />}
      <div className={styles.tiles}>
        <FeedSkeleton />
      </div>
    </>
  )
}
