import { Film, Pause, Play } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { plainAmount } from '@/core/prices/amounts'
import { Icon } from '@/design/icon/Icon'
import { FilmProgress } from '@/design/media/film/FilmProgress'
import { FilmSign } from '@/design/media/film/FilmSign'
import { WaitingSign } from '@/design/media/film/WaitingSign'
import { PopupMenu } from '@/design/popup_menu/PopupMenu'
import { type FilmPlayer, VideoSurface } from '@/platform/player'
import { useController } from '@/platform/registry'
import { runningTime } from '../../lengthTexts'
import { MeetingRecordDetailController } from './MeetingRecordDetailController'
import styles from './MeetingVideo.module.css'

const SPEEDS = [0.5, 0.75, 1, 1.25, 1.5, 2]
const clock = (ms: number) => runningTime(Math.floor(ms / 1000))
const speedText = (speed: number) => `${plainAmount(speed)}x`

/** The film of a meeting with its controls, or a text that tells why there is none. */
export const MeetingVideo = observer(function MeetingVideo() {
  const { player, videoError } = useController(MeetingRecordDetailController)
  if (videoError) {
    return (
      <div className={styles.screen}>
        <p className={styles.error}>
          <Icon of={Film} size={40} weight={1.4} />
          {videoError}
        </p>
      </div>
    )
  }
  return (
    <div className={styles.screen}>
      {player.phase === 'empty' ? (
        <WaitingSign />
      ) : (
        <>
          <VideoSurface player={player} />
          <div className={styles.surface} onClick={() => player.toggle()} />
          <FilmSign player={player} />
          <Controls player={player} />
        </>
      )}
    </div>
  )
})

const Controls = observer(function Controls({ player }: { player: FilmPlayer }) {
  const { positionMs, durationMs, isPaused, phase } = player
  const isPlaying = !isPaused && phase !== 'ended'
  return (
    <div className={styles.controls}>
      <button type="button" aria-label={isPlaying ? '暂停' : '播放'} onClick={() => player.toggle()}>
        <Icon of={isPlaying ? Pause : Play} size={20} filled />
      </button>
      <span className={styles.time}>
        {clock(positionMs)}/{clock(durationMs)}
      </span>
      <FilmProgress player={player} className={styles.progress} />
      <SpeedMenu player={player} />
    </div>
  )
})

const SpeedMenu = observer(function SpeedMenu({ player }: { player: FilmPlayer }) {
  const { speed: chosen } = player
  return (
    <PopupMenu
      pressType="singleClick"
      horizontalMargin={8}
      menu={(hide) => (
        <div className={styles.speeds}>
          {SPEEDS.map((speed) => (
            <button
              key={speed}
              type="button"
              role="menuitemradio"
              aria-checked={speed === chosen}
              onClick={() => {
                player.setSpeed(speed)
                hide()
              }}
            >
              {speedText(speed)}
            </button>
          ))}
        </div>
      )}
    >
      <button type="button" aria-label="倍速" aria-haspopup="menu" className={styles.speed}>
        {speedText(chosen)}
      </button>
    </PopupMenu>
  )
})
