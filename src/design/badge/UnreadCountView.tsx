import { BellOff } from 'lucide-react'
import { Icon } from '../icon/Icon'
import styles from './UnreadCountView.module.css'

/** The number of unread messages; a silenced bell where they make no sound, nothing where there are none. */
export function UnreadCountView({ count, muted }: { count: number; muted?: boolean }) {
  if (muted) return <Icon of={BellOff} size={14.4} className={styles.muted} />
  if (count < 1) return null
  const isMany = count > 99
  return (
    <span className={styles.badge} data-many={isMany ? '' : undefined}>
      {isMany ? '99+' : count}
    </span>
  )
}
