import { ChevronRight } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import styles from './ChatNotificationView.module.css'

interface Props {
  icon: Parameters<typeof Icon>[0]['of']
  text: string
  onPress: () => void
}

/** A line above the messages that opens the whole text of an announcement or a featured message. */
export const ChatNotificationView = ({ icon, text, onPress }: Props) => (
  <button type="button" className={styles.banner} onClick={onPress}>
    <Icon of={icon} size={20} weight={1.6} className={styles.icon} />
    <span>{text}</span>
    <Icon of={ChevronRight} size={14} />
  </button>
)
