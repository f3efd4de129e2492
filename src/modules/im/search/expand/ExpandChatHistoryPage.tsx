import { observer } from 'mobx-react-lite'
import { LoadedView } from '@/core/views/LoadedView'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { definePage, nav } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { chatHistoryTitle } from '../chatHistoryKinds'
import { ConversationHits } from '../views/ConversationHits'
import { NoHits } from '../views/NoHits'
import { SearchBar } from '../views/SearchBar'
import { SectionHeader } from '../views/Section'
import { ExpandChatHistoryController } from './ExpandChatHistoryController'

const ExpandChatHistoryPage = observer(function ExpandChatHistoryPage() {
  const controller = useController(ExpandChatHistoryController)
  const { chats, keyword, isGroupFilter } = controller
  return (
    <PageFrame
      background="#fff"
      padding={0}
      appBar={<SearchBar controller={controller} onCancel={() => nav.back()} />}
      paging={chats}
      onRefresh={null}
    >
      <LoadedView of={chats} waiting={!keyword && <NoHits />}>
        {(items) =>
          items.length === 0 ? (
            <NoHits />
          ) : (
            <>
              <SectionHeader title={chatHistoryTitle(isGroupFilter)} />
              <LongList items={items}>
                {(item, at) => (
                  <ConversationHits
                    key={item.conversationID}
                    item={item}
                    keyword={keyword}
                    isLined={at > 0}
                  />
                )}
              </LongList>
            </>
          )
        }
      </LoadedView>
    </PageFrame>
  )
})

export default definePage<'/expand_chat_history'>({
  bind: (args) => lazyPut(ExpandChatHistoryController, () => new ExpandChatHistoryController(args)),
  view: ExpandChatHistoryPage,
})
