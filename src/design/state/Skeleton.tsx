import styles from './Skeleton.module.css'

interface Props {
  /** In units of the design; without a width it fills its row. */
  width?: number
  height: number
  radius?: number
  className?: string
}

/** Holds the place of something that is on its way. */
export function Skeleton({ width, height, radius = 4, className }: Props) {
  return (
    <span
      className={className ? `${styles.block} ${className}` : styles.block}
      data-fills={width === undefined ? '' : undefined}
      style={{ '--width': width, '--height': height, '--radius': radius }}
      aria-hidden="true"
    />
  )
}
