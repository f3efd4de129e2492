import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { VideoPlayer, VideoSurface } from '@/platform/player'
import { viewerControls } from '../video_controls/controlsLook'
import { VideoControls } from '../video_controls/VideoControls'
import type { MediaSource } from './MediaSource'
import styles from './VideoPage.module.css'

interface Props {
  source: MediaSource
  /** Only the video in view has a player: phones can decode few at a time. */
  isInView: boolean
}

export function VideoPage({ source, isInView }: Props) {
  return <div className={styles.page}>{isInView ? <Video source={source} /> : <Cover source={source} />}</div>
}

const Video = observer(function Video({ source }: { source: MediaSource }) {
  const [player, setPlayer] = useState<VideoPlayer>()
  useEffect(() => {
    const made = new VideoPlayer()
    setPlayer(made)
    made.openFirst([source.file, source.url])
    return () => made.dispose()
  }, [source])
  return (
    <>
      {player && <VideoSurface player={player} />}
      {!player?.hasFrame && <Cover source={source} />}
      {!player?.hasFrame && player?.phase === 'loading' && (
        <ActivityIndicator size={30} className={styles.waiting} />
      )}
      {player && <VideoControls player={player} look={viewerControls} />}
    </>
  )
})

const Cover = ({ source: { thumbnail } }: { source: MediaSource }) =>
  thumbnail && <img src={thumbnail} alt="" />
