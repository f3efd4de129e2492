import type { ReactNode } from 'react'
import { AvatarView } from '@/design/avatar/AvatarView'
import styles from './HitRow.module.css'

interface Props {
  faceURL: string
  name: string
  isGroup?: boolean
  /** Of the face, in units of the design. */
  size?: number
  /** Stands apart from the row above by a line. */
  isLined?: boolean
  /** Beside the face. */
  children: ReactNode
  onPress: () => void
}

/** One hit: whose it is, and what was found. */
export const HitRow = ({ faceURL, name, isGroup, size, isLined, children, onPress }: Props) => (
  <button type="button" className={styles.row} data-lined={isLined} onClick={onPress}>
    <AvatarView url={faceURL} nickname={name} isGroup={isGroup} size={size} />
    <span className={styles.text}>{children}</span>
  </button>
)

/** A name with the time at its end. */
export const HitTitle = ({ name, time }: { name: string; time: string }) => (
  <span className={styles.title}>
    <b>{name}</b>
    <time>{time}</time>
  </span>
)
