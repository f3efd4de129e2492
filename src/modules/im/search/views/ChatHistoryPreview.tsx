import { observer } from 'mobx-react-lite'
import { nav } from '@/platform/navigation'
import type { GlobalSearchLogic } from '../global/GlobalSearchLogic'
import { ConversationHits, isGroupChatHistory } from './ConversationHits'
import { Section } from './Section'

/** The headings of what was found in chats with one person, and in groups. */
export const chatHistoryTitle = (isGroup: boolean) => (isGroup ? '群聊记录' : '聊天记录')

/** The first conversations of each kind; "更多" leads to all of it. */
export const ChatHistoryPreview = observer(function ChatHistoryPreview({
  logic: { keyword, chats },
}: {
  logic: GlobalSearchLogic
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
