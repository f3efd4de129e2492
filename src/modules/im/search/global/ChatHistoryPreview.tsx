import { observer } from 'mobx-react-lite'
import { nav } from '@/platform/navigation'
import { chatHistoryTitle, isGroupChatHistory } from '../chatHistoryKinds'
import { ConversationHits } from '../views/ConversationHits'
import { Section } from '../views/Section'
import type { GlobalSearchController } from './GlobalSearchController'

/** The first conversations of each kind. "更多" opens the whole list. */
export const ChatHistoryPreview = observer(function ChatHistoryPreview({
  controller: { keyword, chats },
}: {
  controller: GlobalSearchController
}) {
  return [false, true].map((isGroupFilter) => (
    <Section
      key={String(isGroupFilter)}
      title={chatHistoryTitle(isGroupFilter)}
      items={chats.items.filter((item) => isGroupChatHistory(item) === isGroupFilter)}
      onMore={() => nav.to('/expand_chat_history', { defaultSearchKey: keyword, isGroupFilter })}
    >
      {(item, at) => (
        <ConversationHits key={item.conversationID} item={item} keyword={keyword} isLined={at > 0} />
      )}
    </Section>
  ))
})
