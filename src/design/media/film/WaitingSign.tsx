import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import styles from './WaitingSign.module.css'

/** In the middle of a picture that doesn't come, once one notices that. */
export const WaitingSign = () => (
  <span className={styles.sign}>
    <ActivityIndicator size={36} />
  </span>
)
