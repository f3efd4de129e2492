import type { ReactNode } from 'react'
import { XCustomAppBar } from '@/x_app_design/bar/XCustomAppBar'
import styles from './TitleBar.module.css'

interface Props {
  /** A text, or a view that fills the bar: a `SearchBox`. */
  title: ReactNode
  right?: ReactNode
  isUnderlined?: boolean
}

/** The white bar with a back button that the messaging pages have. */
export function TitleBar({ title, right, isUnderlined }: Props) {
  const className = isUnderlined ? `${styles.bar} ${styles.underlined}` : styles.bar
  return (
    <XCustomAppBar
      title={title}
      actions={right && <div className={styles.right}>{right}</div>}
      className={className}
    />
  )
}
