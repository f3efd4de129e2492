import { RefreshCw } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import type { ListedProduct } from '@/api/records/shop/ListedProduct'
import { SearchHistoryView } from '@/core/search/SearchHistoryView'
import { FeedSkeleton } from '@/core/views/FeedSkeleton'
import { LoadedView } from '@/core/views/LoadedView'
import { ProductTile } from '@/core/views/ProductTile'
import { SearchAppBar } from '@/design/bar/SearchAppBar'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { Waterfall } from '@/design/refresh/Waterfall'
import { EmptyState } from '@/design/state/EmptyState'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { SearchProductController, SORT_TYPES } from './SearchProductController'
import styles from './SearchProductPage.module.css'

const SearchProductPage = observer(function SearchProductPage() {
  const { searchResults } = useController(SearchProductController)
  const scroller = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another search begins at its top
  useLayoutEffect(() => {
    scroller.current!.scrollTop = 0
  }, [searchResults])
  return (
    <PageFrame
      appBar={<SearchBar />}
      padding={[0, 5, 0, 5]}
      paging={searchResults ?? undefined}
      scrollerRef={scroller}
    >
      {searchResults ? (
        <Results />
      ) : (
        <>
          <History />
          <Suggestions />
        </>
      )}
    </PageFrame>
  )
})

const SearchBar = observer(function SearchBar() {
  const controller = useController(SearchProductController)
  const { searchResults } = controller
  return (
    <SearchAppBar
      hint="搜索商品"
      showSearch
      // A page that opens with results doesn't need the keyboard, which would cover them.
      autoFocus={!searchResults}
      value={controller.text}
      onChange={(text) => {
        controller.text = text
      }}
      onSearch={(text) => controller.search(text)}
      bottom={searchResults && !searchResults.isEmpty && <SortTabs />}
    />
  )
})

const SortTabs = observer(function SortTabs() {
  const controller = useController(SearchProductController)
  return (
    <div className={styles.tabs} role="tablist">
      {SORT_TYPES.map((title, index) => (
        <button
          key={title}
          type="button"
          role="tab"
          aria-selected={controller.sortType === index + 1}
          onClick={() => controller.switchTab(index + 1)}
        >
          {title}
        </button>
      ))}
    </div>
  )
})

const Results = observer(function Results() {
  const { searchResults } = useController(SearchProductController)
  return (
    <LoadedView
      of={searchResults!}
      waiting={
        <div className={styles.grid}>
          <FeedSkeleton />
        </div>
      }
    >
      {(products) => (products.length > 0 ? <Products items={products} /> : <NothingFound />)}
    </LoadedView>
  )
})

const NothingFound = observer(function NothingFound() {
  const { recommendProducts } = useController(SearchProductController)
  return (
    <>
      <EmptyState type="data" hint="去看看其他商品" height={400} />
      <h2 className={styles.more}>更多推荐商品</h2>
      <Products items={recommendProducts} />
    </>
  )
})

const Products = ({ items }: { items: readonly ListedProduct[] }) => (
  <div className={styles.grid}>
    <Waterfall items={items}>{(product) => <ProductTile product={product} />}</Waterfall>
  </div>
)

const History = observer(function History() {
  const controller = useController(SearchProductController)
  const { searchHistory } = controller
  if (!searchHistory.words.length) return null
  return <SearchHistoryView history={searchHistory} onChoose={(word) => controller.search(word)} />
})

const Suggestions = observer(function Suggestions() {
  const controller = useController(SearchProductController)
  return (
    <section className={styles.suggestions}>
      <header>
        <h2>猜你想搜</h2>
        <button type="button" className={styles.shuffle} onClick={() => controller.refreshRecommendations()}>
          <Icon of={RefreshCw} size={16} />
          换一换
        </button>
      </header>
      <div className={styles.words}>
        {controller.hotKeywords.map((word) => (
          <button key={word} type="button" onClick={() => controller.search(word)}>
            {word}
          </button>
        ))}
      </div>
    </section>
  )
})

export default definePage<'/product/search'>({
  bind: (args) => lazyPut(SearchProductController, () => new SearchProductController(args?.category2LevelId)),
  view: SearchProductPage,
})
