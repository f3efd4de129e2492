import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './RoomButton.module.css'

interface Props {
  icon: LucideIcon
  label: string
  /** `greyed` can still be tapped, and says why not. */
  look?: 'active' | 'greyed' | 'alarming'
  /** It lets the others hear or see the user. */
  needsLook?: boolean
  /** At its corner. */
  badge?: ReactNode
  onPress: () => void
}

/** A round button of the meeting, with its name below. */
export const RoomButton = ({ icon, label, look, needsLook, badge, onPress }: Props) => (
  <div className={styles.button} data-look={look}>
    <button type="button" aria-label={label} data-needs-look={needsLook ? '' : undefined} onClick={onPress}>
      <Icon of={icon} size={26} />
      {badge && <span className={styles.badge}>{badge}</span>}
    </button>
    <span aria-hidden="true">{label}</span>
  </div>
)
