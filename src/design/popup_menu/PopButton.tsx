/*
 * Joins a button to a PopupMenu whose content is a card of MenuItems. The button has no click
 * handler: its click bubbles to PopupMenu's own element, which opens the card. The hide function
 * passed down lets an item close the menu before its action runs.
 */
import type { ReactNode } from 'react'
import { type MenuItem, MenuItems } from './MenuItems'
import styles from './PopButton.module.css'
import { PopupMenu } from './PopupMenu'

interface Props {
  menus: MenuItem[]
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
          <MenuItems items={menus} iconSize={20} hide={hide} />
        </div>
      )}
    >
      <button type="button" className={styles.button} aria-label={label} aria-haspopup="menu">
        {children}
      </button>
    </PopupMenu>
  )
}
