/*
 * Shows how far a video is played and buffered, and lets a finger choose another place. While the
 * finger is down, only the bar's own `heldMs` follows it; the player seeks once, on release. The
 * place shown is the held one, else `previewMs`, else the player's.
 */
import { observer } from 'mobx-react-lite'
import { type PointerEvent, useState } from 'react'
import type { VideoPlayer } from '@/platform/player'
import { partUnder, progressSlider } from '../progressSlider'
import styles from './SeekBar.module.css'

interface Props {
  player: VideoPlayer
  /** The place to show instead of the player's present one. */
  previewMs?: number
  onHold?: () => void
  onRelease?: () => void
}

export const SeekBar = observer(function SeekBar({ player, previewMs, onHold, onRelease }: Props) {
  // Null means that no finger is down. 0 is a real place, the start, so checks must compare with
  // null.
  const [heldMs, setHeldMs] = useState<number | null>(null)
  const { durationMs, bufferedMs } = player
  const positionMs = heldMs ?? previewMs ?? player.positionMs
  // From 0 to 1 for the transforms. A duration of 0 gives 0 instead of a division by zero.
  const part = (ms: number) => (durationMs ? Math.min(1, ms / durationMs) : 0)

  // A finger at a quarter of the bar in a video of 100,000 ms holds 25,000.
  const follow = (event: PointerEvent) => setHeldMs(partUnder(event) * durationMs)
  // Serves a lifted finger and a cancelled touch alike: both seek to the last held place.
  const release = () => {
    if (heldMs === null) return
    player.seek(heldMs)
    setHeldMs(null)
    onRelease?.()
  }
  return (
    <div
      className={styles.bar}
      {...progressSlider(positionMs, durationMs)}
      onPointerDown={(event) => {
        // Keeps the moves and the release coming to the bar when the finger slides off it.
        event.currentTarget.setPointerCapture(event.pointerId)
        onHold?.()
        follow(event)
      }}
      onPointerMove={(event) => heldMs !== null && follow(event)}
      onPointerUp={release}
      onPointerCancel={release}
    >
      <div className={styles.track}>
        <div className={styles.buffered} style={{ transform: `scaleX(${part(bufferedMs)})` }} />
        <div className={styles.played} style={{ transform: `scaleX(${part(positionMs)})` }} />
      </div>
      <div className={styles.thumbWay} style={{ transform: `translateX(${part(positionMs) * 100}%)` }}>
        <div className={styles.thumb} />
      </div>
    </div>
  )
})
