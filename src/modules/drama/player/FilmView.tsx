import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import type { Episode } from '@/api/records/drama/Episode'
import { FilmSign } from '@/design/media/film/FilmSign'
import { flyIn } from '@/design/media/flyIn'
import { type FilmReel, VideoSurface } from '@/platform/player'
import styles from './FilmView.module.css'

interface Props {
  episode: Episode
  reel: FilmReel
}

/** An episode's picture: its cover until the film shows, and a sign if the film can't play. */
export const FilmView = observer(function FilmView({ episode, reel }: Props) {
  const player = reel.playerOf(episode.id)
  const isInView = player !== undefined && player === reel.current
  return (
    <div className={styles.film}>
      {player && <VideoSurface player={player} fit={player.isUpright ? 'cover' : 'contain'} />}
      <Cover key={episode.id} episode={episode} isGone={player?.isShown ?? false} />
      {player?.hasFailed && <p className={styles.failure}>本集暂时无法播放</p>}
      {isInView && <FilmSign player={player} />}
    </div>
  )
})

/** The cover. It has the same place as the film: upright ones fill the screen. */
function Cover({ episode: { id, coverUrl }, isGone }: { episode: Episode; isGone: boolean }) {
  const [look, setLook] = useState<'upright' | 'wide'>()
  const picture = useRef<HTMLImageElement>(null)
  useLayoutEffect(() => {
    if (picture.current) flyIn(picture.current, `drama_cover_${id}`)
  }, [id])
  if (!coverUrl) return null
  return (
    <img
      ref={picture}
      src={coverUrl}
      alt=""
      className={styles.cover}
      data-look={look}
      data-gone={isGone ? '' : undefined}
      onLoad={({ currentTarget: { naturalWidth, naturalHeight } }) =>
        setLook(naturalWidth < naturalHeight ? 'upright' : 'wide')
      }
      onError={() => setLook(undefined)}
    />
  )
}
