import type { ReactNode } from 'react'
import { NetworkPicture } from '../NetworkPicture'
import styles from './DramaCover.module.css'

interface Props {
  /** Its address; empty for a drama that has no cover. */
  src: string
  /** What lies on it, such as its `DramaHeat`. */
  children?: ReactNode
  /** Gives it its size. */
  className?: string
}

export const DramaCover = ({ src, children, className }: Props) => (
  <span className={className ? `${styles.cover} ${className}` : styles.cover}>
    {src && <NetworkPicture src={src} className={styles.picture} />}
    {children}
  </span>
)
