import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './RoomButton.module.css'

interface Props {
  icon: LucideIcon
  label: string
  /** A `greyed` button can still be tapped, and then tells why it doesn't work. */
  look?: 'active' | 'greyed' | 'alarming'
  /**
   * True for a button that lets the others hear or see the user. It takes no taps until the user has had time to see
   * it.
   */
  needsLook?: boolean
  /** A mark at the button's corner. */
  badge?: ReactNode
  onPress: () => void
}

/** A round button of the meeting's page, with its label below. */
export const RoomButton = ({ icon, label, look, needsLook, badge, onPress }: Props) => (
  <div className={styles.button} data-look={look}>
    <button type="button" aria-label={label} data-needs-look={needsLook ? '' : undefined} onClick={onPress}>
      <Icon of={icon} size={26} />
      {badge && <span className={styles.badge}>{badge}</span>}
    </button>
    <span aria-hidden="true">{label}</span>
  </div>
)
