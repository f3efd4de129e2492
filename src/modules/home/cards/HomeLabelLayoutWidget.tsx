import type { BrandActivityModel } from '@/api/records/home/BrandActivityModel'
import { ActivityHorizontalWidget } from './ActivityHorizontalWidget'
import { ActivityTowItemWidget } from './ActivityTowItemWidget'
import styles from './HomeLabelLayoutWidget.module.css'

/** One brand activity over the whole width, or the first two side by side. */
export function HomeLabelLayoutWidget({ activities }: { activities: readonly BrandActivityModel[] }) {
  const [first, second] = activities
  if (!first) return null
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
