import type { ReactNode } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import styles from './HitRow.module.css'

interface Props {
  faceURL: string
  name: string
  isGroup?: boolean
  /** The size of the avatar, in units of the design. */
  size?: number
  /** Whether a line separates the row from the one above. */
  isLined?: boolean
  /** Stands beside the avatar. */
  children: ReactNode
  onPress: () => void
}

/** One result: an avatar, and what was found. */
export const HitRow = ({ faceURL, name, isGroup, size, isLined, children, onPress }: Props) => (
  <button type="button" className={styles.row} data-lined={isLined} onClick={onPress}>
    <AvatarView url={faceURL} nickname={name} isGroup={isGroup} size={size} />
    <span className={styles.text}>{children}</span>
  </button>
)

/** A name, with the time at the end of the line. */
export const HitTitle = ({ name, time }: { name: string; time: string }) => (
  <span className={styles.title}>
    <b>{name}</b>
    <time>{time}</time>
  </span>
)
