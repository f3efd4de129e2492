import { CalendarDays, CircleMinus } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { SearchBox } from '@/design/bar/SearchBox'
import { Icon } from '@/design/icon/Icon'
import { LongList } from '@/design/refresh/LongList'
import { RefreshView } from '@/design/refresh/RefreshView'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { FavoriteCard } from '../favorites/views/FavoriteCard'
import { chooseDay } from './chooseDay'
import { FeaturedMessagesController } from './FeaturedMessagesController'
import styles from './FeaturedMessagesPage.module.css'

const FeaturedMessagesPage = observer(function FeaturedMessagesPage() {
  const controller = useController(FeaturedMessagesController)
  return (
    <div className={styles.page}>
      <Bar />
      <RefreshView paging={controller.list} onRefresh={() => controller.onRefresh()} className={styles.list}>
        <LoadedView of={controller.list} waiting={<ListSkeleton />}>
          {() => <Messages />}
        </LoadedView>
      </RefreshView>
    </div>
  )
})

const Bar = observer(function Bar() {
  const controller = useController(FeaturedMessagesController)
  const { search } = controller
  const openCalendar = async () => {
    const day = await chooseDay(controller)
    if (day) controller.setDateFilter(day)
  }
  return (
    <AppBar
      title="加精消息"
      background="#fff"
      actions={
        <button type="button" className={styles.calendar} aria-label="选择日期" onClick={openCalendar}>
          <Icon of={CalendarDays} size={22} weight={1.8} />
        </button>
      }
      bottom={
        <div className={styles.search}>
          <SearchBox value={search.text} onChange={(text) => search.write(text)} />
        </div>
      }
    />
  )
})

const Messages = observer(function Messages() {
  const controller = useController(FeaturedMessagesController)
  const { canRemove } = controller
  const { items } = controller.list
  if (items.length === 0) return <p className={styles.nothing}>暂无加精消息</p>
  return (
    <LongList items={items}>
      {(item) => (
        <FavoriteCard
          key={item.id}
          item={item}
          onPress={() => nav.to('/chat/favorite_detail', { item, isFeatured: true })}
        >
          {canRemove && (
            <footer className={styles.remove}>
              <button type="button" onClick={() => controller.removeFeatured(item)}>
                <Icon of={CircleMinus} size={14} />
                移除
              </button>
            </footer>
          )}
        </FavoriteCard>
      )}
    </LongList>
  )
})

export default definePage<'/chat/essence'>({
  bind: (args) => lazyPut(FeaturedMessagesController, () => new FeaturedMessagesController(args)),
  view: FeaturedMessagesPage,
})
