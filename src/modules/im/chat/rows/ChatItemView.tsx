import { observer } from 'mobx-react-lite'
import { SelectionMark } from '../selection/SelectionMark'
import styles from './ChatItemView.module.css'
import { contentOf } from './contentOf'
import { ChatItemContainer } from './frame/ChatItemContainer'
import { ChatTimelineView } from './frame/ChatTimelineView'
import { LocatedMark } from './frame/LocatedMark'
import { ChatHintTextView } from './hints/ChatHintTextView'
import type { RowProps } from './RowProps'

/** One message of a chat. It is drawn again only when its record is replaced, or something that it reads changes. */
export const ChatItemView = observer(function ChatItemView({ chat, message }: RowProps) {
  const content = contentOf(message)
  const isSelecting = chat.selection.isOn
  return (
    <div className={styles.row}>
      <LocatedMark chat={chat} message={message} />
      {!!message.exMap?.showTime && <ChatTimelineView time={message.sendTime} />}
      <div className={isSelecting ? styles.selecting : undefined}>
        {isSelecting && <SelectionMark chat={chat} message={message} />}
        {content ? (
          <ChatItemContainer chat={chat} message={message} {...content} />
        ) : (
          <ChatHintTextView chat={chat} message={message} />
        )}
      </div>
    </div>
  )
})
