import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './PopButton.module.css'
import { PopupMenu } from './PopupMenu'

interface PopMenuInfo {
  icon: Parameters<typeof Icon>[0]['of']
  text: string
  onTap: () => void
}

interface Props {
  menus: PopMenuInfo[]
  /** The icon that opens them. */
  children: ReactNode
  label: string
}

/** A button with a card of actions. */
export function PopButton({ menus, children, label }: Props) {
  return (
    <PopupMenu
      pressType="singleClick"
      horizontalMargin={15}
      verticalMargin={15}
      menu={(hide) => (
        <div className={styles.card}>
          {menus.map(({ icon, text, onTap }) => (
            <button
              key={text}
              type="button"
              role="menuitem"
              onClick={() => {
                hide()
                onTap()
              }}
            >
              <Icon of={icon} size={20} />
              {text}
            </button>
          ))}
        </div>
      )}
    >
      <button type="button" className={styles.button} aria-label={label} aria-haspopup="menu">
        {children}
      </button>
    </PopupMenu>
  )
}
