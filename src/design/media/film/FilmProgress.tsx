import { observer } from 'mobx-react-lite'
import type { PointerEvent } from 'react'
import type { FilmPlayer } from '@/platform/player'
import { partUnder, progressSlider } from '../progressSlider'
import styles from './FilmProgress.module.css'

interface Props {
  player: FilmPlayer | undefined
  /** Of its place, and its looks: see the variables in its style sheet. */
  className?: string
}

/** A bar that shows the film's present place. A finger on the bar, or just above it, moves the film. */
export const FilmProgress = observer(function FilmProgress({ player, className }: Props) {
  const { positionMs = 0, durationMs = 0, isPaused } = player ?? {}
  const part = durationMs ? Math.min(1, positionMs / durationMs) : 0
  const follow = (event: PointerEvent) => {
    if (durationMs) player?.seek(Math.trunc(durationMs * partUnder(event)))
  }
  return (
    <div
      className={className ? `${styles.bar} ${className}` : styles.bar}
      {...progressSlider(positionMs, durationMs)}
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
