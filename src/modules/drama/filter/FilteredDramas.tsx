import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { Episode } from '@/api/records/drama/Episode'
import { countText } from '@/core/texts/countText'
import { DramaGridSkeleton } from '@/core/views/drama/DramaGridSkeleton'
import { DramaTile } from '@/core/views/drama/DramaTile'
import { LoadedView } from '@/core/views/LoadedView'
import { LongGrid } from '@/design/refresh/LongGrid'
import { EmptyState } from '@/design/state/EmptyState'
import { useController } from '@/platform/registry'
import { openDrama } from '../catalogue/openDrama'
import { TopicsLine } from '../catalogue/TopicsLine'
import { DramaFilterController } from './DramaFilterController'
import styles from './FilteredDramas.module.css'

interface Props {
  /** Draws the label on a drama's cover. */
  badge: (drama: Episode) => ReactNode
}

export const FilteredDramas = observer(function FilteredDramas({ badge }: Props) {
  const { dramas } = useController(DramaFilterController)
  return (
    <div className={styles.dramas}>
      <LoadedView of={dramas} waiting={<DramaGridSkeleton />}>
        {(items) =>
          items.length > 0 ? (
            <LongGrid items={items} columns={3} className={styles.row}>
              {(drama) => (
                <DramaTile
                  key={drama.id}
                  drama={drama}
                  onPress={() => openDrama(drama)}
                  marks={badge(drama)}
                  className={styles.drama}
                >
                  <TopicsLine drama={drama}>·{countText(drama.viewCount)}热度</TopicsLine>
                </DramaTile>
              )}
            </LongGrid>
          ) : (
            <EmptyState type="content" hint="看看其他吧" />
          )
        }
      </LoadedView>
    </div>
  )
})
