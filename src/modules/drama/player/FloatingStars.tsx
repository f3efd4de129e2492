import { Heart } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { CSSProperties } from 'react'
import { Icon } from '@/design/icon/Icon'
import styles from './FloatingStars.module.css'
import type { Stars } from './Stars'

/** The hearts of `stars`, in a layer over the whole page. */
export const FloatingStars = observer(function FloatingStars({ stars }: { stars: Stars }) {
  return stars.flying.map((star) => (
    <span
      key={star.id}
      className={styles.star}
      style={
        {
          left: `${star.from.x}px`,
          top: `${star.from.y}px`,
          '--way': `${star.to.x - star.from.x}px ${star.to.y - star.from.y}px`,
        } as CSSProperties
      }
      onAnimationEnd={({ animationName }) => animationName.includes('rise') && stars.end(star)}
    >
      <Icon of={Heart} size={40} filled />
    </span>
  ))
})
