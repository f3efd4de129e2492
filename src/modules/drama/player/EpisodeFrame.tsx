import { observer } from 'mobx-react-lite'
import { type ReactNode, useCallback } from 'react'
import type { Episode } from '@/api/records/drama/Episode'
import { FilmProgress } from '@/design/media/film/FilmProgress'
import type { FilmReel } from '@/platform/player'
import { useStateOf } from '@/platform/state/useStateOf'
import styles from './EpisodeFrame.module.css'
import type { EpisodePlayer } from './EpisodePlayer'
import { EpisodeText } from './EpisodeText'
import { FilmView } from './FilmView'
import { SideActions } from './SideActions'
import { watchTouch } from './watchTouch'

interface Props {
  player: EpisodePlayer
  episode: Episode
  /** The number below the share button. */
  shareCount: number
  /** What lies over the upper edge of the picture. */
  top: ReactNode
  /** What stands below the picture. */
  footer: ReactNode
  /** Hides the texts and buttons over the picture. */
  isClean?: boolean
  label: string
}

/** One episode over the whole screen. */
export const EpisodeFrame = observer(function EpisodeFrame(props: Props) {
  const { player, episode, shareCount, top, footer, isClean, label } = props
  const { reel, marks, speedPress } = player
  const [isOpen, setOpen] = useStateOf(episode.id, false)
  const watch = useCallback(
    (surface: HTMLDivElement) => watchTouch(surface, player.touchesOf(episode, surface)),
    [player, episode],
  )
  return (
    <section className={styles.page} aria-label={label}>
      <div className={styles.film}>
        <FilmView episode={episode} reel={reel} />
      </div>
      <div ref={watch} className={styles.surface} data-part="film" />
      {!isClean && <header className={styles.top}>{top}</header>}
      {!isClean && !speedPress.notice && (
        <div className={styles.over} data-open={isOpen ? '' : undefined}>
          <EpisodeText episode={episode} isOpen={isOpen} onToggle={() => setOpen(!isOpen)} />
          <SideActions
            episode={episode}
            marks={marks}
            shareCount={shareCount}
            onShare={() => player.share(episode)}
          />
        </div>
      )}
      <div className={styles.bottom}>
        <EpisodeProgress reel={reel} episode={episode} />
        <footer className={styles.footer}>{footer}</footer>
      </div>
    </section>
  )
})

const EpisodeProgress = observer(function EpisodeProgress({
  reel,
  episode,
}: {
  reel: FilmReel
  episode: Episode
}) {
  return <FilmProgress player={reel.playerOf(episode.id)} />
})
