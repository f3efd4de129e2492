import type { ReactNode } from 'react'
import type { Episode } from '@/api/records/drama/Episode'
import styles from './TopicsLine.module.css'

interface Props {
  drama: Episode
  /** Stands after the topics and is always shown whole. Long topics are cut instead. */
  children: ReactNode
}

export const TopicsLine = ({ drama, children }: Props) => (
  <span className={styles.line}>
    <span>{drama.topics?.join(' · ')}</span>
    <span>{children}</span>
  </span>
)
