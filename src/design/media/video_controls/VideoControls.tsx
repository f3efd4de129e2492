/*
 * Lays buttons, a seek bar and gesture feedback over a video. Taps and swipes on the layer go to
 * one `VideoControlsState`, whose observable fields decide what is drawn; the buttons act on the
 * player directly. The seek bar stops the hide timer while held and starts it again on release.
 * `look` decides which buttons exist and whether gestures seek.
 */
import { FastForward, Maximize, Minimize, Pause, Play, Rewind } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { type CSSProperties, type PointerEvent, useEffect, useRef, useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import type { VideoPlayer } from '@/platform/player'
import type { ControlsLook } from './controlsLook'
import { durationLabel } from './durationLabel'
import { SeekBar } from './SeekBar'
import styles from './VideoControls.module.css'
import { VideoControlsState } from './VideoControlsState'

interface Props {
  player: VideoPlayer
  look: ControlsLook
  isFullScreen?: boolean
  /**
   * Called both to enter and to leave full screen; `isFullScreen` only changes the button's icon
   * and label.
   */
  onFullScreen?: () => void
}

/** The bars over a video: a tap shows them, and they go by themselves. */
export const VideoControls = observer(function VideoControls(props: Props) {
  const { player, look, isFullScreen = false, onFullScreen } = props
  // Made once, with the player of the first render, so another player needs the component mounted
  // anew.
  const [controls] = useState(() => new VideoControlsState(player))
  // Clears the timers, so that a waiting double-tap seek doesn't reach the player after the
  // controls are gone.
  useEffect(() => () => controls.close(), [controls])
  const swipe = useSwipe(controls, look.canSeekByGesture)
  const { isShown, swipeSeconds, tapSeek } = controls
  const playing = { of: player.isPlaying ? Pause : Play, filled: true }
  const playLabel = player.isPlaying ? '暂停' : '播放'

  return (
    <div className={styles.controls} style={variablesOf(look)} data-full-screen={isFullScreen || undefined}>
      <div className={styles.backdrop} data-shown={isShown || undefined} />
      <div
        className={styles.layer}
        data-part="controls"
        onClick={({ clientX, currentTarget }) => {
          const { left, width } = currentTarget.getBoundingClientRect()
          // A click also follows the end of a swipe, and must not count as a tap then. On a layer
          // 400 wide, a click 350 from its left edge gives 0.875, the forward side.
          if (!swipe.hasMoved()) controls.tap((clientX - left) / width, look.canSeekByGesture)
        }}
        {...swipe.handlers}
      />
      <div className={styles.bars} data-part="controls" data-shown={isShown || undefined} inert={!isShown}>
        <button
          type="button"
          className={styles.middle}
          aria-label={playLabel}
          data-shown={!player.isBuffering || undefined}
          onClick={() => player.toggle()}
        >
          <Icon {...playing} size={look.playSize} />
        </button>
        <div className={styles.seek}>
          <SeekBar player={player} onHold={() => controls.hold()} onRelease={() => controls.hideLater()} />
        </div>
        <div className={styles.bottom}>
          {look.hasPlayInBar && (
            <button type="button" aria-label={playLabel} onClick={() => player.toggle()}>
              <Icon {...playing} />
            </button>
          )}
          <Position player={player} />
          {look.hasFullScreen && (
            <button
              type="button"
              className={styles.fullScreen}
              aria-label={isFullScreen ? '退出全屏' : '全屏'}
              onClick={onFullScreen}
            >
              <Icon of={isFullScreen ? Minimize : Maximize} />
            </button>
          )}
        </div>
      </div>
      {!isShown && controls.isSeekingByGesture && (
        <div className={styles.seek} inert>
          <SeekBar player={player} previewMs={controls.previewMs} />
        </div>
      )}
      <div className={styles.buffering} data-shown={player.isBuffering || undefined} />
      {swipeSeconds !== null && (
        <div className={styles.swipe}>
          {swipeSeconds > 0 ? '+ ' : '- '}
          {durationLabel(Math.abs(swipeSeconds) * 1000)}
        </div>
      )}
      {tapSeek && (
        <div className={styles.side} data-side={tapSeek.side} data-ending={tapSeek.isEnding || undefined}>
          <Icon of={tapSeek.side === 'forward' ? FastForward : Rewind} filled />
          {tapSeek.seconds} seconds
        </div>
      )}
    </div>
  )
})

/**
 * Reads the position in an observer of its own, so that playback redraws this text and not all the
 * controls.
 */
const Position = observer(function Position({ player }: { player: VideoPlayer }) {
  return (
    <span className={styles.position}>
      {durationLabel(player.positionMs)} / {durationLabel(player.durationMs)}
    </span>
  )
})

/** A finger moving across the video. */
function useSwipe(controls: VideoControlsState, isOn: boolean) {
  // Refs, because the handlers are made anew with each render but must share one gesture, and a
  // change here needs no redraw.
  const start = useRef<number | null>(null)
  const moved = useRef(false)
  // Stands after the hooks, so that their order stays the same when `isOn` changes. Without
  // gestures, each click counts as a tap.
  if (!isOn) return { hasMoved: () => false, handlers: {} }
  // Leaves `moved` as it is, since the click that comes after the finger is lifted still asks for
  // it. The next touch resets it.
  const end = () => {
    start.current = null
    controls.endSwipe()
  }
  return {
    hasMoved: () => moved.current,
    handlers: {
      onPointerDown: ({ clientX }: PointerEvent) => {
        start.current = clientX
        moved.current = false
      },
      onPointerMove: ({ clientX }: PointerEvent) => {
        // Ignores a pointer that moves without being pressed, such as a mouse.
        if (start.current === null) return
        // Up to 10 pixels still count as a tap. Once passed, the swipe goes on even if the finger
        // returns to its start.
        moved.current ||= Math.abs(clientX - start.current) > 10
        // The state measures from the first x it gets, not from the touch. Down at 200, the move
        // to 212 counts as 0 seconds; in a video of 100 seconds, 312 then means 10.
        if (moved.current) controls.swipe(clientX)
      },
      onPointerUp: end,
      onPointerCancel: end,
    },
  }
}

/**
 * Hands the look to the stylesheet as custom properties. React adds no `px` to these, so the
 * lengths arrive as bare numbers.
 */
function variablesOf({ barMargin, seekMargin, seekColor }: ControlsLook) {
  return {
    '--seek-color': seekColor,
    '--bar-left': barMargin.left,
    '--bar-right': barMargin.right,
    '--bar-bottom': barMargin.bottom,
    '--seek-left': seekMargin.left,
    '--seek-right': seekMargin.right,
    '--seek-bottom': seekMargin.bottom,
  } as CSSProperties
}
