import { imTexts } from '@/design/strings/imTexts'
import styles from './NobodyFound.module.css'

/** Shown if a search has found nobody. */
export const NobodyFound = () => <p className={styles.text}>{imTexts.searchNotFound}</p>
