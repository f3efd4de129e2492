import type { ReactNode } from 'react'
import styles from './Cards.module.css'

/** The cards of a page, one under the other. */
export const Cards = ({ children }: { children: ReactNode }) => <div className={styles.cards}>{children}</div>
