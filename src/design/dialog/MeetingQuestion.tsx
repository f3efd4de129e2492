/*
 * Asks a yes-or-no question under a title; the cross and 取消 both answer false, the other button
 * true. A message in parts has its odd indexes in bold, so ['Leave ', 'now', '?'] stands out at
 * 'now', while a single string is index 0 and stays plain.
 */
import { X } from 'lucide-react'
import { GradientButton } from '../button/GradientButton'
import { Icon } from '../icon/Icon'
import styles from './MeetingQuestion.module.css'
import type { QuestionProps } from './Question'

export const MeetingQuestion = ({ title, message, confirmText, onAnswer }: QuestionProps) => (
  <div className={styles.dialog}>
    <h2>{title}</h2>
    <button type="button" className={styles.close} aria-label="关闭" onClick={() => onAnswer(false)}>
      <Icon of={X} size={20} />
    </button>
    <p>{[message].flat().map((part, at) => (at % 2 ? <b key={at}>{part}</b> : part))}</p>
    <div className={styles.buttons}>
      <GradientButton background="#f2f3f5" color="#000" onPress={() => onAnswer(false)}>
        取消
      </GradientButton>
      <GradientButton background="#fe6063" color="#fff" onPress={() => onAnswer(true)}>
        {confirmText}
      </GradientButton>
    </div>
  </div>
)
