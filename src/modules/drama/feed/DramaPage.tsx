import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { Pager } from '@/design/pager/Pager'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { EmptyState } from '@/design/state/EmptyState'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { FloatingStars } from '../player/FloatingStars'
import { SpeedNotice } from '../player/SpeedNotice'
import { DramaController } from './DramaController'
import styles from './DramaPage.module.css'
import { ShortVideoItem } from './ShortVideoItem'

const DramaPage = observer(function DramaPage() {
  const controller = useController(DramaController)
  const { feed, currentIndex, speedPress, stars } = controller
  return (
    <div className={styles.page} data-wide="">
      <LoadedView of={feed} waiting={<ActivityIndicator size={36} className={styles.waiting} />}>
        {(episodes) =>
          episodes.length > 0 ? (
            <Pager
              upright
              reuses
              count={episodes.length}
              index={currentIndex}
              keyOf={(index) => episodes[index]!.id}
              onChange={(index) => controller.turnTo(index)}
            >
              {(index) => <ShortVideoItem episode={episodes[index]!} />}
            </Pager>
          ) : (
            <EmptyState type="content" />
          )
        }
      </LoadedView>
      <SpeedNotice press={speedPress} />
      <FloatingStars stars={stars} />
    </div>
  )
})

export default definePage({ bind: () => lazyPut(DramaController), view: DramaPage })
