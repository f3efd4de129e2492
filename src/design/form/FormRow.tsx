import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { Icon } from '../icon/Icon'
import styles from './FormRow.module.css'

interface Props {
  title?: ReactNode
  value?: ReactNode
  leading?: ReactNode
  trailing?: ReactNode
  /** The grey arrow at the end. */
  arrow?: boolean
  /** The whole row takes the tap. */
  onPress?: () => void
  className?: string
}

/** A row of a form or of settings. */
export function FormRow({ title, value, leading, trailing, arrow, onPress, className }: Props) {
  const Row = onPress ? 'button' : 'div'
  return (
    <Row
      type={onPress && 'button'}
      className={className ? `${styles.row} ${className}` : styles.row}
      onClick={onPress}
    >
      {leading}
      {title !== undefined && <span className={styles.title}>{title}</span>}
      <span className={styles.value}>{value}</span>
      {trailing}
      {arrow && <Icon of={ChevronRight} size={14} className={styles.arrow} />}
    </Row>
  )
}
