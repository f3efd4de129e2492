import { useEffect } from 'react'
import { Icon } from '@/x_app_design/icon/Icon'
import type { ChatPopupMenuViewItem } from '../../actions/getChatPopupMenuViewItems'
import type { ChatLogic } from '../../ChatLogic'
import styles from './ChatPopupMenuView.module.css'

interface Props {
  chat: ChatLogic
  items: ChatPopupMenuViewItem[]
  hide: () => void
}

/** What can be done with a message that was pressed long. */
export function ChatPopupMenuView({ chat: { messageLogic }, items, hide }: Props) {
  useEffect(() => {
    messageLogic.isHeld = true
    return () => {
      messageLogic.isHeld = false
    }
  }, [messageLogic])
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
