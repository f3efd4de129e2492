/*
 * Plays an already loaded video on a covering page and disposes of the player once that page has
 * closed. The page draws the picture, the cover and the controls, and follows the browser's
 * full-screen state, which decides the look of the controls and whether the close button shows.
 * The caller hands over the player and must not use it afterwards.
 */
import { X } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Icon } from '@/design/icon/Icon'
import { fullScreenControls, pageControls } from '@/design/media/video_controls/controlsLook'
import { VideoControls } from '@/design/media/video_controls/VideoControls'
import { longPress } from '@/platform/gestures/longPress'
import { nav } from '@/platform/navigation'
import { type VideoPlayer, VideoSurface } from '@/platform/player'
import styles from './PreloadedVideoPage.module.css'

interface Options {
  /** A player that has already loaded the video. The page disposes of it. */
  player: VideoPlayer
  /**
   * Shown until the player has its first frame.
   */
  coverUrl?: string
  onLongPress?: () => void
}

/** One video on a page of its own, with full screen. */
export const PreloadedVideoPage = {
  async open(options: Options): Promise<void> {
    options.player.play()
    await nav.show<void>((close) => <Page {...options} close={() => close()} />, { kind: 'cover' })
    // Reached only after the page has closed, because show resolves then; earlier, the visible
    // page would lose its player.
    options.player.dispose()
  },
}

const Page = observer(function Page(props: Options & { close: () => void }) {
  const { player, coverUrl, onLongPress, close } = props
  const page = useRef<HTMLDivElement>(null)
  const isFullScreen = useIsFullScreen()
  // A tap anywhere outside the controls closes the page. The close button relies on this: it has
  // no handler, and its click rises to the outer element. A long press is left alone on parts that
  // mark a gesture as their own.
  return (
    <div
      ref={page}
      className={styles.page}
      onClick={({ target }) => !liesIn(target, '[data-part="controls"]') && close()}
      onPointerDown={(event) =>
        onLongPress && !liesIn(event.target, '[data-own-gesture]') && longPress(onLongPress)(event)
      }
    >
      <VideoSurface player={player} />
      {!player.hasFrame && coverUrl && <img src={coverUrl} alt="" />}
      <VideoControls
        player={player}
        look={isFullScreen ? fullScreenControls : pageControls}
        isFullScreen={isFullScreen}
        onFullScreen={() => toggleFullScreen(page.current!, player)}
      />
      {!isFullScreen && (
        <button type="button" className={styles.close} aria-label="关闭">
          <Icon of={X} size={22} />
        </button>
      )}
    </div>
  )
})

/**
 * closest also tests the target itself, so a tap right on the marked element counts as inside.
 */
const liesIn = (target: EventTarget, selector: string) => (target as Element).closest(selector) !== null

function useIsFullScreen() {
  const [isFullScreen, setIsFullScreen] = useState(false)
  useEffect(() => {
    // Asks the document instead of remembering the button's taps, so leaving full screen in
    // another way, such as with the Escape key, is noticed too.
    const read = () => setIsFullScreen(document.fullscreenElement !== null)
    document.addEventListener('fullscreenchange', read)
    return () => document.removeEventListener('fullscreenchange', read)
  }, [])
  return isFullScreen
}

type IphoneVideo = HTMLVideoElement & { webkitEnterFullscreen?(): void }

async function toggleFullScreen(page: HTMLElement, player: VideoPlayer) {
  if (document.fullscreenElement) return document.exitFullscreen()
  // An iPhone shows nothing but a film on its whole screen, with controls of its own.
  if (!page.requestFullscreen) return (player.element as IphoneVideo).webkitEnterFullscreen?.()
  // Either step can be refused. If only the turning is, the page stays in full screen and the
  // refusal is just logged.
  try {
    await page.requestFullscreen()
    // Not every browser has lock, hence the optional type and call.
    const orientation = screen.orientation as { lock?: (to: string) => Promise<void> }
    // A wide video is shown in landscape if the phone allows that.
    if (player.width > player.height) await orientation.lock?.('landscape')
  } catch (error) {
    console.warn('Full screen:', error)
  }
}
