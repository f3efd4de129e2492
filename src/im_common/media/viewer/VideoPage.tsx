import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { VideoPlayer, VideoSurface } from '@/platform/player'
import { ActivityIndicator } from '@/x_app_design/spinner/ActivityIndicator'
import { ResourceUrlUtil } from '../../resources/ResourceUrlUtil'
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
  const cover = ResourceUrlUtil.buildAbsoluteUrl(source.thumbnail)
  return (
    <div className={styles.page}>
      {isInView ? <Video source={source} cover={cover} /> : cover && <img src={cover} alt="" />}
    </div>
  )
}

const Video = observer(function Video({ source, cover }: { source: MediaSource; cover?: string }) {
  const [player, setPlayer] = useState<VideoPlayer>()
  useEffect(() => {
    const made = new VideoPlayer()
    setPlayer(made)
    made.openFirst([source.file, ResourceUrlUtil.buildAbsoluteUrl(source.url)])
    return () => made.dispose()
  }, [source])
  return (
    <>
      {player && <VideoSurface player={player} />}
      {!player?.hasFrame && cover && <img src={cover} alt="" />}
      {!player?.hasFrame && player?.phase === 'loading' && (
        <ActivityIndicator size={30} className={styles.waiting} />
      )}
      {player && <VideoControls player={player} look={viewerControls} />}
    </>
  )
})
