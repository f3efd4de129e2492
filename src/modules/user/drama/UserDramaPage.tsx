import { Flame, Heart } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { Episode } from '@/api/records/drama/Episode'
import { DramaGridSkeleton } from '@/core/views/drama/DramaGridSkeleton'
import { DramaHeat } from '@/core/views/drama/DramaHeat'
import { DramaTile } from '@/core/views/drama/DramaTile'
import { LoadedView } from '@/core/views/LoadedView'
import { Card } from '@/design/form/Card'
import { PageFrame } from '@/design/page/PageFrame'
import { LongGrid } from '@/design/refresh/LongGrid'
import { EmptyState } from '@/design/state/EmptyState'
import { TitleTabs } from '@/design/tabs/TitleTabs'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { dramaTabTitles, openFromList } from './dramaLists'
import { UserDramaController } from './UserDramaController'
import styles from './UserDramaPage.module.css'

/** For each tab, the text below a drama's title and the mark on its cover. */
const LOOKS = [
  {
    // The same number as wherever else a drama has a flame.
    mark: ({ viewCount }: Episode) => <DramaHeat icon={Flame} count={viewCount} />,
    episodes: ({ maxSort }: Episode) => `共${maxSort}集`,
  },
  { mark: () => null, episodes: ({ sort, maxSort }: Episode) => `${sort}集/共${maxSort}集` },
  {
    mark: ({ likeCount }: Episode) => <DramaHeat icon={Heart} count={likeCount} />,
    episodes: ({ sort }: Episode) => `第${sort}集`,
  },
]

const UserDramaPage = observer(function UserDramaPage() {
  const controller = useController(UserDramaController)
  const { dramaList, dramaTabIndex } = controller
  return (
    <PageFrame title="我的短剧" padding={[0, 10, 10, 10]} paging={dramaList}>
      <Card className={styles.card}>
        <TitleTabs
          underlined
          titles={dramaTabTitles}
          selectedIndex={dramaTabIndex}
          onTap={(index) => controller.select(index)}
        />
        <LoadedView of={dramaList} waiting={<DramaGridSkeleton />}>
          {(dramas) =>
            dramas.length > 0 ? (
              <LongGrid items={dramas} columns={3} className={styles.row}>
                {(drama) => <Tile key={drama.id} drama={drama} tab={dramaTabIndex} />}
              </LongGrid>
            ) : (
              <EmptyState
                type="content"
                hint="暂无短剧，快去观看吧"
                buttonText="找短剧"
                onPress={() => nav.to('/drama/search')}
              />
            )
          }
        </LoadedView>
      </Card>
    </PageFrame>
  )
})

function Tile({ drama, tab }: { drama: Episode; tab: number }) {
  const { mark, episodes } = LOOKS[tab]!
  return (
    <DramaTile drama={drama} onPress={() => openFromList(drama, tab)} marks={mark(drama)}>
      {episodes(drama)}
    </DramaTile>
  )
}

export default definePage({ bind: () => lazyPut(UserDramaController), view: UserDramaPage })
