import { CircleAlert } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { StrRes } from '@/design/strings/StrRes'
import styles from './ChatDisableInputBox.module.css'

/** In the composer's place where the user is no longer a member. */
export const ChatDisableInputBox = () => (
  <p className={styles.box}>
    <Icon of={CircleAlert} size={14} />
    {StrRes.notSendMessageNotInGroup}
  </p>
)
