import { Icon } from '@/x_app_design/icon/Icon'
import type { ChatPopupMenuViewItem } from '../../actions/getChatPopupMenuViewItems'
import styles from './ChatPopupMenuView.module.css'

interface Props {
  items: ChatPopupMenuViewItem[]
  hide: () => void
}

/** What can be done with a message that was pressed long. */
export const ChatPopupMenuView = ({ items, hide }: Props) => (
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
