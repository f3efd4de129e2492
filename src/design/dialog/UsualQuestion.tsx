/*
 * Fits a question into ConfirmFrame: the message becomes its content, onAnswer its onClose, the
 * rest passes through.
 */
import { ConfirmFrame } from './ConfirmFrame'
import type { QuestionProps } from './Question'
import styles from './UsualQuestion.module.css'

export const UsualQuestion = ({ message, onAnswer, ...frame }: QuestionProps) => (
  <ConfirmFrame {...frame} onClose={onAnswer}>
    <p className={styles.message}>{message}</p>
  </ConfirmFrame>
)
