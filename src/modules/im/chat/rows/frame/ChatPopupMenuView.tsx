import { useEffect } from 'react'
import { type MenuItem, MenuItems } from '@/design/popup_menu/MenuItems'
import type { ChatController } from '@/modules/im/chat/ChatController'
import styles from './ChatPopupMenuView.module.css'

interface Props {
  chat: ChatController
  items: MenuItem[]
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
      <MenuItems items={items} iconSize={18} hide={hide} />
    </div>
  )
}
