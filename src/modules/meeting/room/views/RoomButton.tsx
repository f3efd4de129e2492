import type { LucideIcon } from 'lucide-react'
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './RoomButton.module.css'

/** A button that changes so soon after a tap has changed because of it. */
const OWN_CHANGE_MS = 300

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
export function RoomButton({ icon, label, look, needsLook, badge, onPress }: Props) {
  const button = useRef<HTMLButtonElement>(null)
  const tappedAt = useRef(Number.NEGATIVE_INFINITY)
  // Whoever mutes the microphone for a cough wants to go on speaking at once, and knows what the tap has changed.
  useLayoutEffect(() => {
    if (!needsLook || performance.now() > tappedAt.current + OWN_CHANGE_MS) return
    for (const animation of button.current!.getAnimations()) animation.finish()
  }, [needsLook])
  return (
    <div className={styles.button} data-look={look}>
      <button
        ref={button}
        type="button"
        aria-label={label}
        data-needs-look={needsLook ? '' : undefined}
        onClick={() => {
          tappedAt.current = performance.now()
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
