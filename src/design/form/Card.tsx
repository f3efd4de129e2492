import type { ReactNode } from 'react'
import styles from './Card.module.css'

interface Props {
  children: ReactNode
  /** Square corners, for the parts of a detail page. */
  details?: boolean
  /** The room between the children, in units of the design. */
  gap?: number
  className?: string
}

/** A white card with its children in a column, 15 free inside. */
export function Card({ children, details, gap = 0, className }: Props) {
  return (
    <section
      className={className ? `${styles.card} ${className}` : styles.card}
      data-details={details ? '' : undefined}
      style={{ '--gap': gap }}
    >
      {children}
    </section>
  )
}
