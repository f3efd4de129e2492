import styles from './ActivityIndicator.module.css'

interface Props {
  /** In units of the design. */
  size?: number
  className?: string
}

const SPOKES = Array.from({ length: 8 }, (_, at) => at)

/** Eight turning spokes in the colour of the text around them. */
export function ActivityIndicator({ size = 20, className = '' }: Props) {
  return (
    <svg
      className={`${styles.indicator} ${className}`}
      style={{ '--size': size }}
      viewBox="-10 -10 20 20"
      aria-hidden="true"
    >
      {SPOKES.map((at) => (
        <path key={at} d="M0 -4.6V-8.6" transform={`rotate(${at * 45})`} opacity={0.15 + at * 0.12} />
      ))}
    </svg>
  )
}
