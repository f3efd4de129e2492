import styles from './Divider.module.css'

interface Props {
  /** The whole height, with the line in its middle; in units of the design. */
  height?: number
  /** The free room at both ends. */
  indent?: number
}

export function Divider({ height = 0.5, indent = 0 }: Props) {
  return <hr className={styles.line} style={{ '--height': height, '--indent': indent }} />
}
