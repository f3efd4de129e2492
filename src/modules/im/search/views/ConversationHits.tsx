import { Highlighted } from '@/design/text/Highlighted'
import type { SearchResultItem } from '@/platform/im_engine'
import { nav } from '@/platform/navigation'
import { isGroupChatHistory } from '../chatHistoryKinds'
import { hitTime } from '../hitTime'
import { jumpToMessage } from '../jumpToMessage'
import { messagePreview } from '../messagePreview'
import styles from './ConversationHits.module.css'
import { HitRow, HitTitle } from './HitRow'

interface Props {
  item: SearchResultItem
  keyword: string
  isLined?: boolean
}

/** The results in one conversation: the newest one, and how many there are. */
export function ConversationHits({ item, keyword, isLined }: Props) {
  const { conversationID, showName, faceURL, messageCount, messageList } = item
  const [latest] = messageList
  if (!latest) return null
  const isGroup = isGroupChatHistory(item)
  const open = () =>
    messageCount > 1
      ? nav.to('/conversation_message_search', { conversationID, keyword, showName })
      : jumpToMessage(conversationID, latest)
  return (
    <HitRow faceURL={faceURL} name={showName} isGroup={isGroup} isLined={isLined} onPress={open}>
      <HitTitle name={showName} time={hitTime(latest.sendTime)} />
      <span className={styles.summary}>
        <span>
          {isGroup && latest.senderNickname && `${latest.senderNickname}: `}
          <Highlighted text={messagePreview(latest)} keyword={keyword} />
        </span>
        {messageCount > 1 && (
          <small>
            共有<em>{messageCount > 99 ? '99+' : messageCount}</em>条
          </small>
        )}
      </span>
    </HitRow>
  )
}
