import { nav } from '@/platform/navigation'
import { StrRes } from '../strings/StrRes'
import styles from './CustomDialog.module.css'

interface Options {
  title: string
  /** Confirms. */
  rightText?: string
  leftText?: string
}

/** The plainer confirm dialog of the messaging pages. */
export const CustomDialog = {
  /** True from the right button, false from the left one, undefined when dismissed. */
  show(options: Options): Promise<boolean | undefined> {
    return nav.show<boolean>((close) => <Dialog {...options} onClose={close} />, { dismissible: true })
  },
}

function Dialog({ title, leftText, rightText, onClose }: Options & { onClose: (yes: boolean) => void }) {
  return (
    <div className={styles.dialog}>
      <p>{title}</p>
      <div className={styles.buttons}>
        <button type="button" onClick={() => onClose(false)}>
          {leftText ?? StrRes.cancel}
        </button>
        <button type="button" className={styles.right} onClick={() => onClose(true)}>
          {rightText ?? StrRes.determine}
        </button>
      </div>
    </div>
  )
}
