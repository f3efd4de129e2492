import { nav } from '@/platform/navigation'
import { ConfirmFrame, type ConfirmFrameProps } from './ConfirmFrame'
import styles from './XCustomDialog.module.css'

interface Options extends ConfirmFrameProps {
  message: string
  /** False keeps it open when the person taps beside it. */
  dismissible?: boolean
}

/** The application's confirm dialog. */
export const XCustomDialog = {
  /** Answers once it has closed: true for confirm, false for cancel, undefined for a tap beside it. */
  show: ({ message, dismissible = true, ...frame }: Options): Promise<boolean | undefined> =>
    nav.show<boolean>(
      (close) => (
        <ConfirmFrame {...frame} onClose={close}>
          <p className={styles.message}>{message}</p>
        </ConfirmFrame>
      ),
      { dismissible },
    ),
}
