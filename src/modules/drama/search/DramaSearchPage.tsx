import { observer } from 'mobx-react-lite'
import type { Episode } from '@/api/records/drama/Episode'
import { SearchHistoryView } from '@/core/search/SearchHistoryView'
import { countText } from '@/core/texts/countText'
import { DramaGridSkeleton } from '@/core/views/drama/DramaGridSkeleton'
import { DramaHeat } from '@/core/views/drama/DramaHeat'
import { DramaTile } from '@/core/views/drama/DramaTile'
import { LoadedView } from '@/core/views/LoadedView'
import { SearchAppBar } from '@/design/bar/SearchAppBar'
import { PageFrame } from '@/design/page/PageFrame'
import { LongGrid } from '@/design/refresh/LongGrid'
import { EmptyState } from '@/design/state/EmptyState'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { openDrama } from '../catalogue/openDrama'
import { DramaSearchController } from './DramaSearchController'
import styles from './DramaSearchPage.module.css'

const DramaSearchPage = observer(function DramaSearchPage() {
  const controller = useController(DramaSearchController)
  const { searchResults, searchHistory } = controller
  return (
    <PageFrame
      appBar={<SearchBar />}
      padding={[5, 10, 0, 10]}
      paging={searchResults ?? undefined}
      onRefresh={searchResults?.isEmpty ? null : undefined}
    >
      {searchResults ? (
        <LoadedView of={searchResults} waiting={<DramaGridSkeleton />}>
          {(dramas) =>
            dramas.length > 0 ? (
              <LongGrid items={dramas} columns={3} className={styles.row}>
                {(drama) => <Drama key={drama.id} drama={drama} />}
              </LongGrid>
            ) : (
              <EmptyState type="content" hint="暂无短剧，换个关键词试试吧" />
            )
          }
        </LoadedView>
      ) : (
        <SearchHistoryView history={searchHistory} onChoose={(word) => controller.search(word)} />
      )}
    </PageFrame>
  )
})

const SearchBar = observer(function SearchBar() {
  const controller = useController(DramaSearchController)
  return (
    <SearchAppBar
      hint="搜索短剧"
      showSearch
      autoFocus={!controller.searchResults}
      value={controller.text}
      onChange={(text) => {
        controller.text = text
      }}
      onSearch={(text) => controller.search(text)}
    />
  )
})

const Drama = ({ drama }: { drama: Episode }) => (
  <DramaTile drama={drama} onPress={() => openDrama(drama)} marks={<DramaHeat count={drama.viewCount} />}>
    {drama.maxSort}集 / {countText(drama.viewCount)}
  </DramaTile>
)

export default definePage({ bind: () => lazyPut(DramaSearchController), view: DramaSearchPage })
