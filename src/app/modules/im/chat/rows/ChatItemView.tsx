/*
 * Draws one row of a chat and reports a received message as read once it has been seen.
 * `contentOf` decides the form: with content the row gets the usual container, without it the
 * message appears as a hint text.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { imEngine } from '@/platform/im_engine'
import styles from './ChatItemView.module.css'
import { contentOf } from './contentOf'
import { ChatItemContainer } from './frame/ChatItemContainer'
import { ChatHintTextView } from './hints/ChatHintTextView'
import type { RowProps } from './RowProps'
import { whenSeen } from './whenSeen'

/** One message of a chat. It is drawn again only when its record is replaced or something that it reads changes. */
export const ChatItemView = observer(function ChatItemView({ chat, message }: RowProps) {
  const row = useRef<HTMLDivElement>(null)
  // The user's own messages never count as unread here, whatever their `isRead` says.
  const isUnread = !message.isRead && message.sendID !== imEngine.userID
  // What `whenSeen` returns ends the watch on unmount. A patched record also starts a new watch,
  // so `markMessageAsRead` gets the current record; once `isRead` is true, nothing is watched.
  useEffect(() => {
    if (isUnread) return whenSeen(row.current!, () => chat.messageLogic.markMessageAsRead(message))
  }, [isUnread, chat, message])

  const content = contentOf(message)
  return (
    <div ref={row} className={styles.row} data-message={message.clientMsgID}>
      {content ? (
        <ChatItemContainer chat={chat} message={message} {...content} />
      ) : (
        <ChatHintTextView chat={chat} message={message} />
      )}
    </div>
  )
})
