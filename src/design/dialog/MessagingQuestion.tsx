/*
 * Shows a message over two buttons that answer false and true through onAnswer, with texts from
 * imTexts where the question brings none. The question's title and colours are not used in this
 * look.
 */
import { imTexts } from '../strings/imTexts'
import styles from './MessagingQuestion.module.css'
import type { QuestionProps } from './Question'

export const MessagingQuestion = ({ message, cancelText, confirmText, onAnswer }: QuestionProps) => (
  <div className={styles.dialog}>
    <p>{message}</p>
    <div className={styles.buttons}>
      <button type="button" onClick={() => onAnswer(false)}>
        {cancelText ?? imTexts.cancel}
      </button>
      <button type="button" className={styles.right} onClick={() => onAnswer(true)}>
        {confirmText ?? imTexts.determine}
      </button>
    </div>
  </div>
)
