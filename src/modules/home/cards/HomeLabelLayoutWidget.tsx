import type { ReactNode } from 'react'
import type { BrandActivity } from '@/api/records/home/BrandActivity'
import { ActivityHorizontalWidget } from './ActivityHorizontalWidget'
import { ActivityTowItemWidget } from './ActivityTowItemWidget'
import styles from './HomeLabelLayoutWidget.module.css'

interface Props {
  activities: readonly BrandActivity[]
  /** Stands beside the activities, which then lie one over the other. */
  aside?: ReactNode
}

/** One brand activity over the whole width, or the first two side by side. */
export function HomeLabelLayoutWidget({ activities, aside }: Props) {
  const [first, second] = activities
  if (!first) return null
  if (aside) {
    return (
      <div className={styles.block}>
        {aside}
        <div className={styles.column}>
          {activities.slice(0, 2).map((activity) => (
            <ActivityTowItemWidget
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
          <ActivityTowItemWidget
            key={activity.id}
            activity={activity}
            showDescription={Boolean(first.description || second.description)}
          />
        ))
      ) : (
        <ActivityHorizontalWidget activity={first} />
      )}
    </div>
  )
}
