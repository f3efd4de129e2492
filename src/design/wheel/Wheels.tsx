import type { ReactNode } from 'react'
import styles from './Wheel.module.css'

/** Wheels side by side, with a band over what they have in the middle. */
export const Wheels = ({ children }: { children: ReactNode }) => (
  <div className={styles.wheels}>{children}</div>
)
