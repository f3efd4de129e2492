import { ChevronLeft, ChevronUp, Gauge, Maximize, Minimize } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useCallback, useState } from 'react'
import { plainAmount } from '@/core/common/texts'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { Icon } from '@/x_app_design/icon/Icon'
import { EpisodeText } from '../player/EpisodeText'
import { FilmProgress } from '../player/FilmProgress'
import { FilmView } from '../player/FilmView'
import { SideActions } from '../player/SideActions'
import { showSpeedPanel } from '../player/SpeedPanel'
import { watchTouch } from '../player/watchTouch'
import { shareDrama } from '../share/shareDrama'
import { DramaDetailController } from './DramaDetailController'
import styles from './EpisodePage.module.css'
import { showEpisodePicker } from './EpisodePickerPanel'

/** One episode of the drama, as large as the screen. */
export const EpisodePage = observer(function EpisodePage({ index }: { index: number }) {
  const drama = useController(DramaDetailController)
  const [isOpen, setOpen] = useState(false)
  const [isClean, setClean] = useState(false)
  const watch = useCallback(
    (surface: HTMLDivElement) => watchTouch(surface, drama.touchesOf(index, surface)),
    [drama, index],
  )
  const episode = drama.episodes[index]!
  const { reel, marks, speedPress } = drama
  const share = () => {
    reel.current?.pause()
    void shareDrama(episode)
  }
  return (
    <section className={styles.page} aria-label={`第${episode.sort}集`}>
      <div className={styles.film}>
        <FilmView episode={episode} reel={reel} />
      </div>
      <div ref={watch} className={styles.surface} data-part="film" />
      {!isClean && (
        <header className={styles.top}>
          <button type="button" aria-label="返回" onClick={() => nav.userBack()}>
            <Icon of={ChevronLeft} />第{episode.sort}集
          </button>
          <button type="button" aria-label="倍速" onClick={() => showSpeedPanel(reel)}>
            <Icon of={Gauge} size={18} />
            {plainAmount(reel.speed)}x
          </button>
        </header>
      )}
      {!isClean && !speedPress.notice && (
        <div className={styles.over} data-open={isOpen ? '' : undefined}>
          <EpisodeText episode={episode} isOpen={isOpen} onToggle={() => setOpen(!isOpen)} />
          <SideActions episode={episode} marks={marks} shareCount={episode.viewCount} onShare={share} />
        </div>
      )}
      <footer className={styles.bottom}>
        <FilmProgress player={reel.playerOf(episode.id)} />
        <div className={styles.buttons}>
          <button type="button" onClick={() => showEpisodePicker(drama)}>
            <span>选集·全{drama.maxSort}集·免费观看</span>
            <Icon of={ChevronUp} size={18} />
          </button>
          <button type="button" aria-label="清屏" aria-pressed={isClean} onClick={() => setClean(!isClean)}>
            <Icon of={isClean ? Minimize : Maximize} size={20} />
          </button>
        </div>
      </footer>
    </section>
  )
})
