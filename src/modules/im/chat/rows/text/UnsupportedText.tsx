import { StrRes } from '@/design/strings/StrRes'
import styles from './ChatText.module.css'

/** Stands for a message from a newer version. */
export const UnsupportedText = () => <span className={styles.unsupported}>{StrRes.unsupportedMessage}</span>
