import { Search } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { LoadedView } from '@/core/views/LoadedView'
import { AppBar } from '@/design/bar/AppBar'
import { SearchBox } from '@/design/bar/SearchBox'
import { Icon } from '@/design/icon/Icon'
import { PageFrame } from '@/design/page/PageFrame'
import { Pager } from '@/design/pager/Pager'
import { LongList } from '@/design/refresh/LongList'
import { RefreshView } from '@/design/refresh/RefreshView'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { imTexts } from '@/design/strings/imTexts'
import { DotTabs } from '@/modules/im/views/DotTabs'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { NoHits } from '../views/NoHits'
import { ChatHistoryController } from './ChatHistoryController'
import styles from './ChatHistoryPage.module.css'
import { DateTab } from './DateTab'
import { EmptyView } from './EmptyView'
import { FileItem } from './FileItem'
import { MediaItem } from './MediaItem'
import { MessageItem } from './MessageItem'

/** White behind the edge between the bar and the tabs. There, the grey would show as a thin line on some screens. */
const BACKGROUND = 'linear-gradient(#fff calc(60px + var(--safe-top)), var(--im-surface) 0)'

interface Props {
  controller: ChatHistoryController
}

const ChatHistoryPage = observer(function ChatHistoryPage() {
  const controller = useController(ChatHistoryController)
  const switchTab = (index: number) => {
    controller.tabIndex = index
  }
  return (
    <PageFrame background={BACKGROUND} padding={0} appBar={<Bar controller={controller} />}>
      <DotTabs labels={TABS.map(({ label }) => label)} index={controller.tabIndex} onChange={switchTab} />
      <LoadedView
        of={controller.messages}
        waiting={<ActivityIndicator size={32} className={styles.waiting} />}
      >
        {() => (
          <Pager keeps isStill count={TABS.length} index={controller.tabIndex} onChange={switchTab}>
            {(index) => {
              const { Tab } = TABS[index]!
              return <Tab controller={controller} />
            }}
          </Pager>
        )}
      </LoadedView>
    </PageFrame>
  )
})

const Bar = observer(function Bar({ controller }: Props) {
  if (!controller.isSearching)
    return (
      <AppBar
        background="#fff"
        title={`“${controller.conversationInfo.showName}” 的聊天记录`}
        actions={
          <button
            type="button"
            className={styles.search}
            aria-label={imTexts.search}
            onClick={() => {
              controller.isSearching = true
            }}
          >
            <Icon of={Search} size={20} />
          </button>
        }
      />
    )
  return (
    <AppBar
      background="#fff"
      leading={<span className={styles.edge} />}
      title={<SearchBox autoFocus value={controller.text} onChange={(text) => controller.setText(text)} />}
      actions={
        <button type="button" className={styles.cancel} onClick={() => controller.cancelSearch()}>
          {imTexts.cancel}
        </button>
      }
    />
  )
})

const AllTab = observer(function AllTab({ controller }: Props) {
  const messages = controller.messages.value ?? []
  if (messages.length === 0) return <NoHits />
  return (
    <RefreshView>
      <LongList items={messages}>
        {(message, at) => (
          <MessageItem key={message.clientMsgID} controller={controller} message={message} isLined={at > 0} />
        )}
      </LongList>
    </RefreshView>
  )
})

const FileTab = observer(function FileTab({ controller }: Props) {
  if (controller.files.length === 0) return <EmptyView />
  return (
    <RefreshView className={styles.files}>
      <LongList items={controller.files}>
        {(message) => <FileItem key={message.clientMsgID} controller={controller} message={message} />}
      </LongList>
    </RefreshView>
  )
})

const MediaTab = observer(function MediaTab({ controller }: Props) {
  if (controller.media.length === 0) return <EmptyView />
  return (
    <RefreshView>
      <div className={styles.media}>
        {controller.media.map((message) => (
          <MediaItem key={message.clientMsgID} controller={controller} message={message} />
        ))}
      </div>
    </RefreshView>
  )
})

const TABS: { label: string; Tab: ComponentType<Props> }[] = [
  { label: '全部', Tab: AllTab },
  { label: '文件', Tab: FileTab },
  { label: '图片与视频', Tab: MediaTab },
  { label: '日期', Tab: DateTab },
]

export default definePage<'/chat/history'>({
  bind: (args) => lazyPut(ChatHistoryController, () => new ChatHistoryController(args)),
  view: ChatHistoryPage,
})
