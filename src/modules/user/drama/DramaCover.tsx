import type { LucideIcon } from 'lucide-react'
import { countText } from '@/core/common/texts'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Icon } from '@/x_app_design/icon/Icon'
import styles from './DramaCover.module.css'

interface Props {
  src: string
  /** In front of the heat; without it there is none. */
  icon: LucideIcon | null
  heat: number
  /** Gives it its size. */
  className?: string
}

/** A drama's cover with how much it is watched or liked. */
export function DramaCover({ src, icon, heat, className }: Props) {
  return (
    <span className={className ? `${styles.cover} ${className}` : styles.cover}>
      <NetworkPicture src={src} className={styles.picture} />
      {icon && (
        <span className={styles.heat}>
          <Icon of={icon} size={12} />
          {countText(heat)}热度
        </span>
      )}
    </span>
  )
}
