import { X } from 'lucide-react'
import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useCallback } from 'react'
import { Icon } from '@/design/icon/Icon'
import type { OpenPage } from '@/platform/navigation'
import { PicturePage } from './PicturePage'
import { VideoPage } from './VideoPage'
import styles from './Viewer.module.css'
import { ViewerMotion } from './ViewerMotion'
import type { ViewerState } from './ViewerState'

/** Taps this close to a video's lower edge are meant for its controls. */
const CONTROLS_PX = 180

interface Props {
  viewer: ViewerState
  entry: OpenPage
}

/** Pictures and videos side by side over the page they were opened from. Only the neighbours are held. */
export const Viewer = observer(function Viewer({ viewer, entry }: Props) {
  const { look } = viewer
  const { sources, onLongPress } = viewer.options
  const start = useCallback(
    (root: HTMLDivElement) => {
      const motion = new ViewerMotion(root, look, {
        count: sources.length,
        get index() {
          return viewer.index
        },
        onPage(index) {
          viewer.index = index
          motion.hideHero(viewer.source?.isVideo ? undefined : viewer.heroTag)
        },
        onTap({ target, clientY }) {
          if ((target as Element).closest('[data-part="controls"]')) return
          if (viewer.source?.isVideo && clientY >= root.clientHeight - CONTROLS_PX) return
          entry.close()
        },
        onLongPress: () => onLongPress?.(viewer.index),
        onLeave: () => entry.close(),
      })
      motion.flyIn(viewer.heroTag)
      const end = when(
        () => entry.phase === 'leaving',
        () => motion.flyOut(viewer.heroTag),
      )
      return () => {
        end()
        motion.dispose()
      }
    },
    [viewer, entry, look, sources, onLongPress],
  )

  const first = Math.max(0, viewer.index - 1)
  return (
    <div className={styles.viewer} ref={start} style={{ '--gap': `${look.gap}px` }}>
      <div className={styles.backdrop} data-part="backdrop" />
      <div className={styles.stage} data-part="stage">
        <div className={styles.track} data-part="track">
          {sources.slice(first, viewer.index + 2).map((source, at) => {
            const index = first + at
            return (
              <div key={index} className={styles.page} data-page={index} style={{ '--index': index }}>
                {source.isVideo ? (
                  <VideoPage source={source} isInView={index === viewer.index} />
                ) : (
                  <PicturePage source={source} knownAspect={aspectOf(source.heroTag ?? source.thumbnail)} />
                )}
              </div>
            )
          })}
        </div>
      </div>
      {look.hasCloseButton && (
        <button
          type="button"
          className={styles.close}
          aria-label="关闭"
          data-own-gesture
          onClick={() => entry.close()}
        >
          <Icon of={X} />
        </button>
      )}
    </div>
  )
})

/** The small picture on the page below tells the shape before anything is loaded. */
function aspectOf(heroTag: string | undefined): number | undefined {
  const hero = heroTag && document.querySelector(`[data-hero="${CSS.escape(heroTag)}"]`)
  if (!hero) return undefined
  const picture = hero instanceof HTMLImageElement ? hero : hero.querySelector('img')
  return picture?.naturalHeight ? picture.naturalWidth / picture.naturalHeight : undefined
}
