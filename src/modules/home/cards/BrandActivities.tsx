import type { ReactNode } from 'react'
import type { BrandActivity } from '@/api/records/home/BrandActivity'
import styles from './BrandActivities.module.css'
import { HalfActivity } from './HalfActivity'
import { WideActivity } from './WideActivity'

interface Props {
  activities: readonly BrandActivity[]
  /** Stands beside the activities, which then form a column. */
  aside?: ReactNode
}

/** Shows one brand activity over the whole width, or the first two side by side. */
export function BrandActivities({ activities, aside }: Props) {
  const [first, second] = activities
  if (!first) return null
  if (aside) {
    return (
      <div className={styles.block}>
        {aside}
        <div className={styles.column}>
          {activities.slice(0, 2).map((activity) => (
            <HalfActivity
              key={activity.id}
              activity={activity}
              showDescription={Boolean(activity.description)}
            />
          ))}
        </div>
      </div>
    )
  }
  return (
    <div className={styles.block}>
      {second ? (
        [first, second].map((activity) => (
          <HalfActivity
            key={activity.id}
            activity={activity}
            showDescription={Boolean(first.description || second.description)}
          />
        ))
      ) : (
        <WideActivity activity={first} />
      )}
    </div>
  )
}
