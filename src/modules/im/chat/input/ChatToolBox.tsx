import { Icon } from '@/design/icon/Icon'
import styles from './ChatToolBox.module.css'

export interface ToolboxItemInfo {
  text: string
  icon: Parameters<typeof Icon>[0]['of']
  onTap: () => void
}

/** The panel with everything that can be sent besides texts. */
export const ChatToolBox = ({ items }: { items: ToolboxItemInfo[] }) => (
  <div className={styles.box}>
    {items.map(({ text, icon, onTap }) => (
      <button key={text} type="button" onClick={onTap}>
        <span>
          <Icon of={icon} weight={1.5} />
        </span>
        {text}
      </button>
    ))}
  </div>
)
