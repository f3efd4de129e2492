import { Flame, type LucideIcon } from 'lucide-react'
import { Icon } from '@/design/icon/Icon'
import { countText } from '../../texts/countText'
import styles from './DramaHeat.module.css'

interface Props {
  /** How often the drama was watched or liked. */
  count: number
  icon?: LucideIcon
  /** Puts the number at the left edge instead of the right. */
  atStart?: boolean
}

/** How much people like a drama, along the lower edge of its cover. */
export const DramaHeat = ({ count, icon = Flame, atStart }: Props) => (
  <span className={styles.heat} data-at-start={atStart ? '' : undefined}>
    <Icon of={icon} size={12} filled />
    {countText(count)}热度
  </span>
)
