import { X } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { nav } from '@/platform/navigation'
import styles from './RemoveConfirmDialog.module.css'

/** Asks before a member is taken off the list of people whose messages still make a sound in a muted group. */
export const RemoveConfirmDialog = {
  async show(): Promise<boolean> {
    return (await nav.show<boolean>((close) => <Dialog onClose={close} />)) === true
  },
}

function Dialog({ onClose }: { onClose: (isSure?: boolean) => void }) {
  return (
    <div className={styles.dialog}>
      <h2>{imTexts.remove}</h2>
      <button type="button" className={styles.close} aria-label="关闭" onClick={() => onClose()}>
        <Icon of={X} size={20} />
      </button>
      <p>移除后，该用户在群里发消息不会提醒你</p>
      <div className={styles.buttons}>
        <button type="button" onClick={() => onClose()}>
          {imTexts.cancel}
        </button>
        <button type="button" className={styles.remove} onClick={() => onClose(true)}>
          {imTexts.remove}
        </button>
      </div>
    </div>
  )
}
