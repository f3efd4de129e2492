import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import styles from './WaitingSign.module.css'

/** The sign in the middle of a picture that takes noticeably long to load. */
export const WaitingSign = () => (
  <span className={styles.sign}>
    <ActivityIndicator size={36} />
  </span>
)
