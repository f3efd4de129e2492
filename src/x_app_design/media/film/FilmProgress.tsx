import { observer } from 'mobx-react-lite'
import type { PointerEvent } from 'react'
import type { FilmPlayer } from '@/platform/player'
import styles from './FilmProgress.module.css'

interface Props {
  player: FilmPlayer | undefined
  /** Of its place, and its looks: see the variables in its style sheet. */
  className?: string
}

/** How far a film is. A finger on it, or just above it, moves the film along. */
export const FilmProgress = observer(function FilmProgress({ player, className }: Props) {
  const { positionMs = 0, durationMs = 0, isPaused } = player ?? {}
  const part = durationMs ? Math.min(1, positionMs / durationMs) : 0
  const follow = ({ currentTarget, clientX }: PointerEvent) => {
    const { left, width } = currentTarget.getBoundingClientRect()
    const wanted = Math.min(1, Math.max(0, (clientX - left) / width))
    if (durationMs) player?.seek(Math.trunc(durationMs * wanted))
  }
  return (
    <div
      className={className ? `${styles.bar} ${className}` : styles.bar}
      role="slider"
      aria-label="播放进度"
      aria-valuemin={0}
      aria-valuemax={Math.round(durationMs / 1000)}
      aria-valuenow={Math.round(positionMs / 1000)}
      tabIndex={0}
      data-own-gesture
      data-paused={isPaused ? '' : undefined}
      onPointerDown={(event) => {
        event.currentTarget.setPointerCapture(event.pointerId)
        follow(event)
      }}
      onPointerMove={(event) => event.currentTarget.hasPointerCapture(event.pointerId) && follow(event)}
    >
      <div className={styles.track}>
        <div className={styles.played} style={{ transform: `scaleX(${part})` }} />
      </div>
      <div className={styles.thumbWay} style={{ transform: `translateX(${part * 100}%)` }}>
        <div className={styles.thumb} />
      </div>
    </div>
  )
})
