import { useEffect } from 'react'
import { Icon } from '@/design/icon/Icon'
import type { ChatPopupMenuViewItem } from '@/modules/im/chat/actions/messageMenu'
import type { ChatController } from '@/modules/im/chat/ChatController'
import styles from './ChatPopupMenuView.module.css'

interface Props {
  chat: ChatController
  items: ChatPopupMenuViewItem[]
  hide: () => void
}

/** The menu that a long press on a message opens. */
export function ChatPopupMenuView({ chat: { messageController }, items, hide }: Props) {
  useEffect(() => {
    messageController.isHeld = true
    return () => {
      messageController.isHeld = false
    }
  }, [messageController])
  return (
    <div className={styles.panel}>
      {items.map(({ text, icon, onPress }) => (
        <button
          key={text}
          type="button"
          role="menuitem"
          onClick={() => {
            hide()
            onPress()
          }}
        >
          <Icon of={icon} size={18} />
          <span>{text}</span>
        </button>
      ))}
    </div>
  )
}
