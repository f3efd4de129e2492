import { Search, SearchX, VideoOff, X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { SearchBox } from '@/design/bar/SearchBox'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { ListSkeleton } from '@/design/state/ListSkeleton'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { NothingHere } from '../NothingHere'
import { MeetingRecordListController } from './MeetingRecordListController'
import styles from './MeetingRecordListPage.module.css'
import { RecordItem } from './RecordItem'

const MeetingRecordListPage = observer(function MeetingRecordListPage() {
  const { records, filteredRecords, isSearching } = useController(MeetingRecordListController)
  const isEmpty = filteredRecords.length === 0
  return (
    <PageFrame
      appBar={<Bar />}
      background="#fff"
      padding={0}
      onRefresh={isEmpty ? null : () => records.reload()}
    >
      <LoadedView of={records} waiting={<ListSkeleton picture={58} />}>
        {() => {
          if (isEmpty && isSearching) return <NothingHere icon={SearchX}>未找到匹配的录制</NothingHere>
          if (isEmpty) return <NothingHere icon={VideoOff}>暂无会议录制</NothingHere>
          return (
            <LongList items={filteredRecords}>
              {(record) => <RecordItem key={record.id} record={record} />}
            </LongList>
          )
        }}
      </LoadedView>
    </PageFrame>
  )
})

const Bar = observer(function Bar() {
  const list = useController(MeetingRecordListController)
  const { isSearching, searchKeyword } = list
  const search = (text: string) => {
    list.searchKeyword = text
  }
  return (
    <AppBar
      background="#fff"
      title={
        isSearching ? (
          <SearchBox autoFocus value={searchKeyword} onChange={search} hint="搜索会议名称" />
        ) : (
          '会议录制'
        )
      }
      actions={
        <button
          type="button"
          aria-label={isSearching ? '取消搜索' : '搜索'}
          className={styles.toggle}
          onClick={() => list.toggleSearch()}
        >
          <Icon of={isSearching ? X : Search} size={22} />
        </button>
      }
    />
  )
})

export default definePage({ bind: () => lazyPut(MeetingRecordListController), view: MeetingRecordListPage })
