import { type CSSProperties, useCallback } from 'react'
import type { VideoPlayer } from './VideoPlayer'
import styles from './VideoSurface.module.css'

interface Props {
  player: VideoPlayer
  fit?: 'contain' | 'cover' | 'fill'
}

/** The picture of a player, as large as its place. */
export function VideoSurface({ player, fit = 'contain' }: Props) {
  // The same function at every drawing: the video must not leave the page and come back.
  const attach = useCallback((host: HTMLDivElement) => player.attach(host), [player])
  return <div ref={attach} className={styles.surface} style={{ '--fit': fit } as CSSProperties} />
}
