import { observer } from 'mobx-react-lite'
import { PageFrame } from '@/design/page/PageFrame'
import { LongList } from '@/design/refresh/LongList'
import { EmptyState } from '@/design/state/EmptyState'
import { TitleBar } from '@/modules/im/views/TitleBar'
import { definePage } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { ConversationController } from '../records/conversations/ConversationController'
import { ConversationItem } from './ConversationItem'

const FoldedConversationsPage = observer(function FoldedConversationsPage() {
  const { foldedList } = useController(ConversationController)
  return (
    <PageFrame background="#fff" padding={0} appBar={<TitleBar title="折叠的聊天" />}>
      {foldedList.length > 0 ? (
        <LongList items={foldedList}>
          {(row) => <ConversationItem key={row.info.conversationID} row={row} isFolded />}
        </LongList>
      ) : (
        <EmptyState type="data" hint="暂无折叠的聊天" />
      )}
    </PageFrame>
  )
})

export default definePage({ view: FoldedConversationsPage })
