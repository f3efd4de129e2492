import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './ProfileRow.module.css'

interface Props {
  label: string
  /** Stands at the end of the row. */
  children?: ReactNode
  /** Runs when the row is tapped. With it, the row is a button with an arrow. */
  onPress?: () => void
}

/** A row on the pages about a person. */
export function ProfileRow({ label, children, onPress }: Props) {
  const Row = onPress ? 'button' : 'div'
  return (
    <Row type={onPress && 'button'} className={styles.row} onClick={onPress}>
      <span>{label}</span>
      {children}
      {onPress && <Icon of={ChevronRight} size={24} weight={1.5} className={styles.arrow} />}
    </Row>
  )
}
