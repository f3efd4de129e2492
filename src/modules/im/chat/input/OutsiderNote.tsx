import { CircleAlert } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import styles from './OutsiderNote.module.css'

/** Replaces the composer if the user is no longer in the group. */
export const OutsiderNote = () => (
  <p className={styles.box}>
    <Icon of={CircleAlert} size={14} />
    {imTexts.notSendMessageNotInGroup}
  </p>
)
