import type { ReactNode } from 'react'
import type { Episode } from '@/api/records/drama/Episode'
import { DramaCover } from './DramaCover'
import styles from './DramaTile.module.css'

interface Props {
  drama: Episode
  onPress: () => void
  /** On the cover. */
  marks?: ReactNode
  /** The line below the title. */
  children: ReactNode
  /** Its shape, and how much of the title is shown. */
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
