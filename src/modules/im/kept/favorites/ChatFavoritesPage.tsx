import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { SearchBox } from '@/design/bar/SearchBox'
import { Pager } from '@/design/pager/Pager'
import { LongList } from '@/design/refresh/LongList'
import { RefreshView } from '@/design/refresh/RefreshView'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { DotTabs } from '@/modules/im/views/DotTabs'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { ChatFavoritesController } from './ChatFavoritesController'
import styles from './ChatFavoritesPage.module.css'
import type { FavoriteItem } from './FavoriteItem'
import { EmptyFavoritesView } from './views/EmptyFavoritesView'
import { FavoriteCard } from './views/FavoriteCard'
import { FavoriteMediaRow } from './views/FavoriteMediaRow'
import { mediaRows } from './views/mediaRows'

const LABELS = ['最近', '图片与视频', '语音', '文件']
const MEDIA = 1

const ChatFavoritesPage = observer(function ChatFavoritesPage() {
  const controller = useController(ChatFavoritesController)
  const onChange = (index: number) => controller.onTabChanged(index)
  return (
    <div className={styles.page}>
      <AppBar title="收藏" bottom={<SearchRow />} />
      <DotTabs labels={LABELS} index={controller.currentTab} onChange={onChange} className={styles.tabs} />
      <Pager keeps count={LABELS.length} index={controller.currentTab} onChange={onChange}>
        {(tab) => <Favorites tab={tab} />}
      </Pager>
    </div>
  )
})

const SearchRow = observer(function SearchRow() {
  const { search } = useController(ChatFavoritesController)
  return (
    <div className={styles.search}>
      <SearchBox value={search.text} onChange={(text) => search.write(text)} className={styles.box} />
      <button type="button" onClick={() => search.write('')}>
        取消
      </button>
    </div>
  )
})

const Favorites = observer(function Favorites({ tab }: { tab: number }) {
  const controller = useController(ChatFavoritesController)
  const { list } = controller.tabs[tab]!
  const { items } = list
  const open = (item: FavoriteItem) => void nav.to('/chat/favorite_detail', { item })
  const openActions = (item: FavoriteItem) => void controller.openActions(item)
  const drawn = () => {
    if (items.length === 0) return <EmptyFavoritesView />
    if (tab === MEDIA)
      return (
        <LongList items={mediaRows(items)}>
          {(row, at) => <FavoriteMediaRow key={at} row={row} onPress={open} onLongPress={openActions} />}
        </LongList>
      )
    return (
      <LongList items={items}>
        {(item) => (
          <FavoriteCard
            key={item.id}
            isShort
            item={item}
            onPress={() => open(item)}
            onLongPress={() => openActions(item)}
          />
        )}
      </LongList>
    )
  }
  return (
    <RefreshView paging={list} className={styles.list}>
      <LoadedView of={list} waiting={<ListSkeleton />}>
        {drawn}
      </LoadedView>
    </RefreshView>
  )
})

export default definePage({ bind: () => lazyPut(ChatFavoritesController), view: ChatFavoritesPage })
