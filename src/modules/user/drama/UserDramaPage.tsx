import { Flame, Heart } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { VideoInfo } from '@/api/records/drama/VideoInfo'
import { LoadedView } from '@/core/views/LoadedView'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { XFormColumn } from '@/x_app_design/form/XFormColumn'
import { PageFrame } from '@/x_app_design/page/PageFrame'
import { LongList } from '@/x_app_design/refresh/LongList'
import { Skeleton } from '@/x_app_design/state/Skeleton'
import { XDefaultWidget } from '@/x_app_design/state/XDefaultWidget'
import { ActivityStatusBar } from '@/x_app_design/tabs/ActivityStatusBar'
import { DramaCover } from './DramaCover'
import { dramaTabTitles } from './dramaLists'
import { UserDramaController } from './UserDramaController'
import styles from './UserDramaPage.module.css'

const COLUMNS = 3

/** What a tile tells below its title, and the mark beside its likes, by tab. */
const LOOKS = [
  { icon: Flame, episodes: ({ maxSort }: VideoInfo) => `共${maxSort}集` },
  { icon: null, episodes: ({ sort, maxSort }: VideoInfo) => `${sort}集/共${maxSort}集` },
  { icon: Heart, episodes: ({ sort }: VideoInfo) => `第${sort}集` },
]

const UserDramaPage = observer(function UserDramaPage() {
  const controller = useController(UserDramaController)
  const { dramaList, dramaTabIndex } = controller
  return (
    <PageFrame title="我的短剧" padding={[0, 10, 10, 10]} paging={dramaList}>
      <XFormColumn className={styles.card}>
        <ActivityStatusBar
          underlined
          titles={dramaTabTitles}
          selectedIndex={dramaTabIndex}
          onTap={(index) => controller.select(index)}
        />
        <LoadedView of={dramaList} waiting={<Skeleton height={400} radius={6} />}>
          {(dramas) =>
            dramas.length > 0 ? (
              <LongList items={rowsOf(dramas)}>
                {(row, at) => (
                  <div key={at} className={styles.row}>
                    {row.map((drama) => (
                      <Tile key={drama.id} drama={drama} look={LOOKS[dramaTabIndex]!} />
                    ))}
                  </div>
                )}
              </LongList>
            ) : (
              <XDefaultWidget
                type="content"
                hint="暂无短剧，快去观看吧"
                buttonText="找短剧"
                onPress={() => nav.to('/drama/search')}
              />
            )
          }
        </LoadedView>
      </XFormColumn>
    </PageFrame>
  )
})

const rowsOf = (dramas: VideoInfo[]) =>
  Array.from({ length: Math.ceil(dramas.length / COLUMNS) }, (_, row) =>
    dramas.slice(row * COLUMNS, (row + 1) * COLUMNS),
  )

function Tile({ drama, look }: { drama: VideoInfo; look: (typeof LOOKS)[number] }) {
  return (
    <button
      type="button"
      className={styles.tile}
      onClick={() => nav.to('/drama/detail', { videoInfo: drama })}
    >
      <DramaCover src={drama.coverUrl} icon={look.icon} heat={drama.likeCount} className={styles.cover} />
      <h3>{drama.title}</h3>
      <p>{look.episodes(drama)}</p>
    </button>
  )
}

export default definePage({ bind: () => lazyPut(UserDramaController), view: UserDramaPage })
