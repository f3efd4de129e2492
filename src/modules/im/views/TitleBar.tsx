import type { ReactNode } from 'react'
import { AppBar } from '@/design/bar/AppBar'
import { BackButton } from '@/design/bar/BackButton'
import styles from './TitleBar.module.css'

interface Props {
  /** A text, or a view that fills the bar, such as a `SearchBox`. */
  title: ReactNode
  right?: ReactNode
  /** Runs instead of what the phone's back key does. */
  onBack?: () => void
}

/** The white bar with a back button at the top of the messaging pages. */
export function TitleBar({ title, right, onBack }: Props) {
  return (
    <AppBar
      title={title}
      leading={onBack && <BackButton onPress={onBack} />}
      actions={right && <div className={styles.right}>{right}</div>}
      className={styles.bar}
    />
  )
}
