import { Check } from 'lucide-react'
import { chatTimeText } from '@/modules/im/messages/time/chatTimeText'
import { Icon } from '@/x_app_design/icon/Icon'
import { StrRes } from '@/x_app_design/strings/StrRes'
import styles from './ReadLabel.module.css'

/** When a message was read; 0: at a time that nobody knows. */
export const ReadLabel = ({ time }: { time: number }) => (
  <p className={styles.label}>
    {time > 0 ? chatTimeText(time) : StrRes.hasRead}
    <Icon of={Check} size={12} weight={3} />
  </p>
)
