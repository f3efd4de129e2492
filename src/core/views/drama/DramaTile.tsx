import type { ReactNode } from 'react'
import type { Episode } from '@/api/records/drama/Episode'
import { DramaCover } from './DramaCover'
import styles from './DramaTile.module.css'

interface Props {
  drama: Episode
  onPress: () => void
  /** Lies on the cover. */
  marks?: ReactNode
  /** The line below the title. */
  children: ReactNode
  /** The style that sets the tile's shape and how many lines of the title show. */
  className?: string
}

/** A drama as a tile of a `LongGrid`: the cover takes the height that the texts leave. */
export const DramaTile = ({ drama, onPress, marks, children, className }: Props) => (
  <button type="button" className={className ? `${styles.tile} ${className}` : styles.tile} onClick={onPress}>
    <DramaCover drama={drama} className={styles.cover}>
      {marks}
    </DramaCover>
    <h3>{drama.title}</h3>
    <p>{children}</p>
  </button>
)
