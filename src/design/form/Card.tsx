import type { ReactNode } from 'react'
import styles from './Card.module.css'

interface Props {
  children: ReactNode
  /** The room between the children, in units of the design. */
  gap?: number
  className?: string
}

/** A white card with its children in a column, 15 free inside. */
export function Card({ children, gap = 0, className }: Props) {
  return (
    <section className={className ? `${styles.card} ${className}` : styles.card} style={{ '--gap': gap }}>
      {children}
    </section>
  )
}
