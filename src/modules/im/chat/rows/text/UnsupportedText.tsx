import { imTexts } from '@/design/strings/imTexts'
import styles from './UnsupportedText.module.css'

/** Replaces a message of a kind that only newer versions know. */
export const UnsupportedText = () => <span className={styles.text}>{imTexts.unsupportedMessage}</span>
