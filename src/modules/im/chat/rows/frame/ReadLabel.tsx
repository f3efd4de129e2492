import { Check } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { Icon } from '@/design/icon/Icon'
import { imTexts } from '@/design/strings/imTexts'
import { chatTimeText } from '@/modules/im/messages/time/chatTimeText'
import styles from './ReadLabel.module.css'

/** When a message was read; 0 if the time is unknown. */
export const ReadLabel = observer(({ time }: { time: number }) => (
  <p className={styles.label}>
    {time > 0 ? chatTimeText(time) : imTexts.hasRead}
    <Icon of={Check} size={12} weight={3} />
  </p>
))
