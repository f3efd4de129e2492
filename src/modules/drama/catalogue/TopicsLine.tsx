import type { ReactNode } from 'react'
import type { VideoInfo } from '@/api/records/drama/VideoInfo'
import styles from './TopicsLine.module.css'

interface Props {
  drama: VideoInfo
  /** Always has its place; long topics are cut. */
  children: ReactNode
}

export const TopicsLine = ({ drama, children }: Props) => (
  <span className={styles.line}>
    <span>{drama.topics?.join(' · ')}</span>
    <span>{children}</span>
  </span>
)
