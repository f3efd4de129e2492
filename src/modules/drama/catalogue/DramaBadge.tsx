import type { Episode } from '@/api/records/drama/Episode'
import { badgeColor } from './badgeColor'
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
      style={to ? { '--from': badgeColor(from!), '--to': badgeColor(to) } : undefined}
    >
      {tagName}
    </span>
  )
}
