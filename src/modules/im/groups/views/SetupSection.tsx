import type { ReactNode } from 'react'
import styles from './SetupSection.module.css'

/** Rows of settings that belong together. */
export const SetupSection = ({ children }: { children: ReactNode }) => (
  <section className={styles.section}>{children}</section>
)
