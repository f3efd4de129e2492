import type { ReactNode } from 'react'
import type { Episode } from '@/api/records/drama/Episode'
import { NetworkPicture } from '../NetworkPicture'
import styles from './DramaCover.module.css'

interface Props {
  drama: Episode
  /** Lies on the cover, such as a `DramaHeat`. */
  children?: ReactNode
  /** The style that sets the cover's size. */
  className?: string
}

/** A drama's cover. It moves into the player when the drama is opened. */
export const DramaCover = ({ drama: { id, coverUrl }, children, className }: Props) => (
  <span className={className ? `${styles.cover} ${className}` : styles.cover} data-hero={`drama_cover_${id}`}>
    {coverUrl && <NetworkPicture src={coverUrl} className={styles.picture} />}
    {children}
  </span>
)
