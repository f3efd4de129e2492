import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import styles from './CallButton.module.css'

interface Props {
  label: string
  icon: Parameters<typeof Icon>[0]['of']
  /** Whether the button ends the call or takes it. */
  does?: 'end' | 'take'
  isActive?: boolean
  /** Shows a wheel instead of the icon. The button takes no taps then. */
  isBusy?: boolean
  onPress: () => void
}

/** A round button with its label below. */
export const CallButton = ({ label, icon, does, isActive, isBusy, onPress }: Props) => (
  <button
    type="button"
    className={styles.button}
    data-does={does}
    data-needs-look={does === 'take' ? '' : undefined}
    data-active={isActive || undefined}
    aria-pressed={isActive}
    disabled={isBusy}
    onClick={onPress}
  >
    <span>{isBusy ? <ActivityIndicator /> : <Icon of={icon} size={does ? 28 : 24} />}</span>
    {label}
  </button>
)
