import type { ReactNode } from 'react'
import styles from './AppBar.module.css'
import { BackButton } from './BackButton'

export interface AppBarProps {
  /** The title: a text is centred on one line, any other view fills the room between the two ends. */
  title?: ReactNode
  actions?: ReactNode
  /** Whether the bar has a back button. If left out, only a page that lies over another one has it. */
  showBack?: boolean
  /** Replaces the back button. */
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
