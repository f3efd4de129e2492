import type { ReactNode } from 'react'
import styles from './TagLabel.module.css'

interface Props {
  children: ReactNode
  background?: string
  color?: string
  /** In units of the design. */
  radius?: number
  /** White with an orange line around it. */
  outline?: boolean
  endIcon?: ReactNode
  /** The greatest width of the text, in units of the design. A longer text is cut with an ellipsis. */
  maxWidth?: number
  onPress?: () => void
  className?: string
}

export function TagLabel(props: Props) {
  const { children, background, color, outline, radius = outline ? 5 : 11, endIcon, maxWidth } = props
  const { onPress, className } = props
  const Tag = onPress ? 'button' : 'span'
  return (
    <Tag
      type={onPress && 'button'}
      className={className ? `${styles.tag} ${className}` : styles.tag}
      data-outline={outline ? '' : undefined}
      style={{ background, color, '--radius': radius }}
      onClick={onPress}
    >
      <span className={styles.text} style={maxWidth === undefined ? undefined : { '--max-width': maxWidth }}>
        {children}
      </span>
      {endIcon}
    </Tag>
  )
}
