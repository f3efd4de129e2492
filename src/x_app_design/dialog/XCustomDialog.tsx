import { nav } from '@/platform/navigation'
import { XDivider } from '../text/XDivider'
import { XVerticalDivider } from '../text/XVerticalDivider'
import styles from './XCustomDialog.module.css'

interface Options {
  message: string
  title?: string
  confirmText?: string
  cancelText?: string
  /** Of the confirm button's text. */
  confirmColor?: string
  background?: string
  /** False keeps it open when the person taps beside it. */
  dismissible?: boolean
}

/** The application's confirm dialog. */
export const XCustomDialog = {
  /** Answers once it has closed: true for confirm, false for cancel, undefined for a tap beside it. */
  show(options: Options): Promise<boolean | undefined> {
    const { dismissible = true } = options
    return nav.show<boolean>((close) => <Dialog {...options} onClose={close} />, { dismissible })
  },
}

function Dialog(props: Options & { onClose: (confirmed: boolean) => void }) {
  const { message, title = '提示', confirmText = '确定', cancelText = '取消', onClose } = props
  return (
    <div className={styles.dialog} style={{ backgroundColor: props.background }}>
      <h2>{title}</h2>
      <p>{message}</p>
      <XDivider />
      <div className={styles.buttons}>
        <button type="button" onClick={() => onClose(false)}>
          {cancelText}
        </button>
        <XVerticalDivider />
        <button
          type="button"
          className={styles.confirm}
          style={{ color: props.confirmColor }}
          onClick={() => onClose(true)}
        >
          {confirmText}
        </button>
      </div>
    </div>
  )
}
