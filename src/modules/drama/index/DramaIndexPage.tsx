import { ListFilter, Sparkles, Trophy } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { Episode } from '@/api/records/drama/Episode'
import { DramaGridSkeleton } from '@/core/views/drama/DramaGridSkeleton'
import { DramaHeat } from '@/core/views/drama/DramaHeat'
import { DramaTile } from '@/core/views/drama/DramaTile'
import { LoadedView } from '@/core/views/LoadedView'
import { SearchAppBar } from '@/design/bar/SearchAppBar'
import { Icon } from '@/design/icon/Icon'
import { Pager } from '@/design/pager/Pager'
import { LongGrid } from '@/design/refresh/LongGrid'
import type { PagedList } from '@/design/refresh/PagedList'
import { RefreshView } from '@/design/refresh/RefreshView'
import { EmptyState } from '@/design/state/EmptyState'
import { TabBar } from '@/design/tabs/TabBar'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { DramaBadge } from '../catalogue/DramaBadge'
import { openDrama } from '../catalogue/openDrama'
import { TopicsLine } from '../catalogue/TopicsLine'
import { DramaIndexController } from './DramaIndexController'
import styles from './DramaIndexPage.module.css'

const SHORTCUTS = [
  { label: '筛选', icon: ListFilter, page: '/drama/filter' },
  { label: '排行榜', icon: Trophy, page: '/drama/ranking_list' },
  { label: '新剧', icon: Sparkles, page: '/drama/drama_new_releases' },
] as const

const DramaIndexPage = observer(function DramaIndexPage() {
  const controller = useController(DramaIndexController)
  const { categories, selectedIndex } = controller
  const select = (index: number) => controller.selectCategory(index)
  return (
    <div className={styles.page}>
      <SearchAppBar
        leading={<span className={styles.margin} />}
        hint="搜索短剧"
        onPress={() => nav.to('/drama/search')}
        bottom={
          <TabBar
            scrollable
            labels={categories.value?.map(({ name }) => name) ?? []}
            index={selectedIndex}
            onChange={select}
          />
        }
      />
      <nav className={styles.shortcuts} inert={selectedIndex > 0}>
        {SHORTCUTS.map(({ label, icon, page }) => (
          <button key={label} type="button" onClick={() => nav.to(page)}>
            <Icon of={icon} size={16} />
            {label}
          </button>
        ))}
      </nav>
      {categories.value?.length ? (
        <Pager keeps count={categories.value.length} index={selectedIndex} onChange={select}>
          {(index) => <Dramas dramas={controller.dramasOf(index)} />}
        </Pager>
      ) : (
        <RefreshView onRefresh={() => categories.reload()}>
          <div className={styles.dramas}>
            <LoadedView of={categories} waiting={<DramaGridSkeleton columns={2} />}>
              {() => <EmptyState type="content" height={420} />}
            </LoadedView>
          </div>
        </RefreshView>
      )}
    </div>
  )
})

const Dramas = ({ dramas }: { dramas: PagedList<Episode> }) => (
  <RefreshView paging={dramas}>
    <div className={styles.dramas}>
      <LoadedView of={dramas} waiting={<DramaGridSkeleton columns={2} />}>
        {(items) =>
          items.length > 0 ? (
            <LongGrid items={items} columns={2} className={styles.row}>
              {(drama) => <Drama key={drama.id} drama={drama} />}
            </LongGrid>
          ) : (
            <EmptyState type="content" height={420} />
          )
        }
      </LoadedView>
    </div>
  </RefreshView>
)

const Drama = ({ drama }: { drama: Episode }) => (
  <DramaTile
    drama={drama}
    onPress={() => openDrama(drama)}
    marks={
      <>
        <DramaBadge drama={drama} className={styles.badge} />
        <DramaHeat atStart count={drama.viewCount} />
      </>
    }
    className={styles.drama}
  >
    <TopicsLine drama={drama}>
      {drama.topics?.length ? '·' : ''}
      {drama.maxSort}集
    </TopicsLine>
  </DramaTile>
)

export default definePage({ bind: () => lazyPut(DramaIndexController), view: DramaIndexPage })
