import { X } from 'lucide-react'
import { GradientButton } from '@/design/button/GradientButton'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import styles from './ConfirmActionDialog.module.css'

interface Options {
  title: string
  /** The part of the message that counts, between the two others. */
  highlight: string
  before?: string
  after?: string
  /** Nothing of the message stands out. */
  isPlain?: boolean
  confirmText: string
  /** False keeps it open when the person taps beside it. */
  dismissible?: boolean
  /** It closes with what it is about. */
  signal?: AbortSignal
}

/** Asks before something is done to somebody in a meeting, or to all of it. */
export const ConfirmActionDialog = {
  /** Answers once it has closed. */
  async show(options: Options): Promise<boolean> {
    const { dismissible, signal } = options
    return Boolean(
      await nav.show<boolean>((close) => <Dialog {...options} onClose={close} />, { dismissible, signal }),
    )
  },
}

function Dialog({ onClose, ...options }: Options & { onClose: (isConfirmed: boolean) => void }) {
  const { title, before, highlight, after, isPlain, confirmText } = options
  return (
    <div className={styles.dialog}>
      <h2>{title}</h2>
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => onClose(false)}>
        <Icon of={X} size={20} />
      </button>
      <p>
        {before}
        {isPlain ? highlight : <b>{highlight}</b>}
        {after}
      </p>
      <div className={styles.buttons}>
        <GradientButton background="#f2f3f5" color="#000" onPress={() => onClose(false)}>
          取消
        </GradientButton>
        <GradientButton background="#fe6063" color="#fff" onPress={() => onClose(true)}>
          {confirmText}
        </GradientButton>
      </div>
    </div>
  )
}
