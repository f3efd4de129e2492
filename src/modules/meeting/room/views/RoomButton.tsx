import type { LucideIcon } from 'lucide-react'
import { type ReactNode, useEffect, useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './RoomButton.module.css'

interface Props {
  icon: LucideIcon
  label: string
  /** A `greyed` button can still be tapped, and then tells why it doesn't work. */
  look?: 'active' | 'greyed' | 'alarming'
  /**
   * For a button that lets the others hear or see the user: whether they do. While they don't, it takes no taps until the
   * user has had time to see it.
   */
  isOn?: boolean
  /** A mark at the button's corner. */
  badge?: ReactNode
  onPress: () => void
}

/** A round button of the meeting's page, with its label below. */
export function RoomButton({ icon, label, look, isOn, badge, onPress }: Props) {
  // Whoever mutes the microphone for a cough wants to go on speaking at once, and knows what the tap has changed.
  const [isSwitchedOff, setSwitchedOff] = useState(false)
  useEffect(() => {
    if (isOn) setSwitchedOff(false)
  }, [isOn])
  return (
    <div className={styles.button} data-look={look}>
      <button
        type="button"
        aria-label={label}
        data-needs-look={isOn === false && !isSwitchedOff ? '' : undefined}
        onClick={() => {
          if (isOn) setSwitchedOff(true)
          onPress()
        }}
      >
        <Icon of={icon} size={26} />
        {badge && <span className={styles.badge}>{badge}</span>}
      </button>
      <span aria-hidden="true">{label}</span>
    </div>
  )
}
