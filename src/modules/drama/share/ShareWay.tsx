import type { LucideIcon } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import styles from './ShareWay.module.css'

interface Props {
  label: string
  icon: LucideIcon
  /** The colour of the circle behind the icon. */
  color: string
  onPress: () => void
}

export const ShareWay = ({ label, icon, color, onPress }: Props) => (
  <button type="button" className={styles.way} onClick={onPress}>
    <span style={{ background: color }}>
      <Icon of={icon} />
    </span>
    {label}
  </button>
)
