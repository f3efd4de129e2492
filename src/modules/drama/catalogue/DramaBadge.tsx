import type { Episode } from '@/api/records/drama/Episode'
import styles from './DramaBadge.module.css'

interface Props {
  drama: Episode
  className?: string
}

/** The label that the operator has given a drama, in the colours chosen for it. */
export function DramaBadge({ drama: { tagName, tagColors }, className }: Props) {
  if (!tagName) return null
  const [from, to] = tagColors ?? []
  return (
    <span
      className={className ? `${styles.badge} ${className}` : styles.badge}
      // A gradient needs two colours.
      style={to ? { '--from': colorOf(from!), '--to': colorOf(to) } : undefined}
    >
      {tagName}
    </span>
  )
}

/** Operators write #RRGGBB or, with the opacity first, 0xAARRGGBB. */
const colorOf = (text: string) => text.replace(/^(?:0x|#)([\da-f]{2})([\da-f]{6})$/i, '#$2$1')
