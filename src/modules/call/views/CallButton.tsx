import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import styles from './CallButton.module.css'

interface Props {
  label: string
  icon: Parameters<typeof Icon>[0]['of']
  /** Ends the call, or takes it. */
  does?: 'end' | 'take'
  isActive?: boolean
  /** In place of the icon; it takes no taps meanwhile. */
  isBusy?: boolean
  onPress: () => void
}

/** Round, with its label below. */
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
