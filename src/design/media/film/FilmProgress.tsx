import { autorun } from 'mobx'
import { type PointerEvent, useCallback } from 'react'
import type { FilmPlayer } from '@/platform/player'
import { partUnder, progressSlider } from '../progressSlider'
import styles from './FilmProgress.module.css'

interface Props {
  player: FilmPlayer | undefined
  /** Of its place, and its looks: see the variables in its style sheet. */
  className?: string
}

/** A bar that shows the film's present place. A finger on the bar, or just above it, moves the film. */
export function FilmProgress({ player, className }: Props) {
  // A film reports several times a second, also while its page is being flicked: too often to draw with React.
  const show = useCallback(
    (bar: HTMLDivElement) =>
      autorun(() => {
        const { positionMs = 0, durationMs = 0, isPaused = false } = player ?? {}
        const part = durationMs ? Math.min(1, positionMs / durationMs) : 0
        bar.style.setProperty('--part', String(part))
        bar.toggleAttribute('data-paused', isPaused)
        const { 'aria-valuemax': max, 'aria-valuenow': now } = progressSlider(positionMs, durationMs)
        bar.ariaValueMax = String(max)
        bar.ariaValueNow = String(now)
      }),
    [player],
  )
  const follow = (event: PointerEvent) => {
    if (player?.durationMs) player.seek(Math.trunc(player.durationMs * partUnder(event)))
  }
  return (
    <div
      className={className ? `${styles.bar} ${className}` : styles.bar}
      {...progressSlider(0, 0)}
      ref={show}
      onPointerDown={(event) => {
        event.currentTarget.setPointerCapture(event.pointerId)
        follow(event)
      }}
      onPointerMove={(event) => event.currentTarget.hasPointerCapture(event.pointerId) && follow(event)}
    >
      <div className={styles.track}>
        <div className={styles.played} />
      </div>
      <div className={styles.thumbWay}>
        <div className={styles.thumb} />
      </div>
    </div>
  )
}
