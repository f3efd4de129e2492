import { StrRes } from '@/design/strings/StrRes'
import styles from './NobodyFound.module.css'

/** In place of the people whom a search was for. */
export const NobodyFound = () => <p className={styles.text}>{StrRes.searchNotFound}</p>
