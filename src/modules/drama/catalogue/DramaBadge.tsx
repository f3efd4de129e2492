import type { Episode } from '@/api/records/drama/Episode'
import styles from './DramaBadge.module.css'

interface Props {
  drama: Episode
  className?: string
}

/** What the operator marks a drama with, in his colours. */
export function DramaBadge({ drama: { tagName, tagColors }, className }: Props) {
  if (!tagName) return null
  const [from, to] = tagColors ?? []
  return (
    <span
      className={className ? `${styles.badge} ${className}` : styles.badge}
      // One colour alone makes no gradient.
      style={to ? { '--from': from, '--to': to } : undefined}
    >
      {tagName}
    </span>
  )
}
