import type { ReactNode } from 'react'
import styles from './FormBottomBar.module.css'

/** A full-width row at the bottom of a page, clear of the system's bar. */
export function FormBottomBar({ children, className }: { children: ReactNode; className?: string }) {
  return <div className={className ? `${styles.bar} ${className}` : styles.bar}>{children}</div>
}
