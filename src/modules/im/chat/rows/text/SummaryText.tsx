import { parseMsg } from '@/im_common/messages/parseMsg'
import { imEngine } from '@/platform/im_engine'
import type { RowProps } from '../RowProps'
import styles from './ChatText.module.css'

/** The one line that stands for a message in lists. */
export const SummaryText = ({ message }: RowProps) => (
  <span className={styles.text}>{parseMsg(message, imEngine.userID)}</span>
)
