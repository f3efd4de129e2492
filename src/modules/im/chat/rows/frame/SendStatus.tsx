import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { MessageStatus } from '@/platform/im_engine/codes'
import type { RowProps } from '../RowProps'
import styles from './SendStatus.module.css'

/** The mark beside one of the user's own messages: it is still being sent, or has failed and can be sent again. */
export function SendStatus({ chat, message }: RowProps) {
  const { status } = message
  if (status === MessageStatus.failed)
    return (
      <button
        type="button"
        className={styles.failed}
        aria-label="重新发送"
        onClick={() => chat.sending.resend(message)}
      >
        !
      </button>
    )
  return (
    status === MessageStatus.sending && (
      <span className={styles.sending}>
        <ActivityIndicator />
      </span>
    )
  )
}
