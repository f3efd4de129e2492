import type { ReactNode } from 'react'
import styles from './AppBar.module.css'
import { BackButton } from './BackButton'

export interface AppBarProps {
  /** A text stands in the middle on one line; any other view fills the room between the two ends. */
  title?: ReactNode
  actions?: ReactNode
  /** Without it only a page that lies over another has the back button. */
  showBack?: boolean
  /** Takes the back button's place. */
  leading?: ReactNode
  /** Under the bar: tabs or a search row. */
  bottom?: ReactNode
  background?: string
  className?: string
}

/** The top bar of nearly every page: 44 high under the system's bar, transparent unless told otherwise. */
export function AppBar(props: AppBarProps) {
  const { title, actions, showBack = true, leading, bottom, background, className } = props
  return (
    <header className={className ? `${styles.bar} ${className}` : styles.bar} style={{ background }}>
      <div className={styles.row}>
        <div className={styles.leading}>{leading ?? <BackButton always={showBack} />}</div>
        {typeof title === 'string' ? (
          <h1 className={styles.title}>{title}</h1>
        ) : (
          <div className={styles.view}>{title}</div>
        )}
        <div className={styles.actions}>{actions}</div>
      </div>
      {bottom}
    </header>
  )
}
