import type { ReactNode } from 'react'
import styles from './XFormColumn.module.css'

interface Props {
  children: ReactNode
  /** Square corners, for the parts of a detail page. */
  details?: boolean
  className?: string
}

/** A white card with its children in a column, 15 free inside. */
export function XFormColumn({ children, details, className }: Props) {
  return (
    <section
      className={className ? `${styles.card} ${className}` : styles.card}
      data-details={details ? '' : undefined}
    >
      {children}
    </section>
  )
}
