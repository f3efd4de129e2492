import { StrRes } from '@/design/strings/StrRes'
import styles from './NobodyFound.module.css'

/** Shown if a search has found nobody. */
export const NobodyFound = () => <p className={styles.text}>{StrRes.searchNotFound}</p>
