import type { ReactNode } from 'react'
import { Divider } from '../text/Divider'
import { VerticalDivider } from '../text/VerticalDivider'
import styles from './ConfirmFrame.module.css'
import type { Question } from './Question'

interface Props extends Omit<Question, 'message'> {
  children: ReactNode
  onClose: (isConfirmed: boolean) => void
}

/** The frame of a dialog with two buttons, one to confirm and one to cancel, below its title and content. */
export const ConfirmFrame = (props: Props) => (
  <div className={styles.dialog} style={{ backgroundColor: props.background }}>
    <h2>{props.title ?? '提示'}</h2>
    {props.children}
    <Divider />
    <div className={styles.buttons}>
      <button type="button" onClick={() => props.onClose(false)}>
        {props.cancelText ?? '取消'}
      </button>
      <VerticalDivider />
      <button
        type="button"
        className={styles.confirm}
        style={{ color: props.confirmColor }}
        onClick={() => props.onClose(true)}
      >
        {props.confirmText ?? '确定'}
      </button>
    </div>
  </div>
)
