import { ChevronLeft, ChevronUp, Gauge, Maximize, Minimize } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { plainAmount } from '@/core/prices/amounts'
import { Icon } from '@/design/icon/Icon'
import { nav } from '@/platform/navigation'
import { useController } from '@/platform/registry'
import { useStateOf } from '@/platform/state/useStateOf'
import { EpisodeFrame } from '../player/EpisodeFrame'
import { SpeedPanel } from '../player/SpeedPanel'
import { DramaDetailController } from './DramaDetailController'
import styles from './EpisodePage.module.css'
import { EpisodePickerPanel } from './EpisodePickerPanel'

export const EpisodePage = observer(function EpisodePage({ index }: { index: number }) {
  const drama = useController(DramaDetailController)
  const episode = drama.episodes[index]!
  const [isClean, setClean] = useStateOf(episode.id, false)
  return (
    <EpisodeFrame
      player={drama}
      episode={episode}
      label={`第${episode.sort}集`}
      shareCount={episode.viewCount}
      isClean={isClean}
      top={
        <>
          <button type="button" aria-label="返回" className={styles.back} onClick={() => nav.userBack()}>
            <Icon of={ChevronLeft} />第{episode.sort}集
          </button>
          <button
            type="button"
            aria-label="倍速"
            className={styles.speed}
            onClick={() => SpeedPanel.show(drama.reel)}
          >
            <Icon of={Gauge} size={18} />
            {plainAmount(drama.reel.speed)}x
          </button>
        </>
      }
      footer={
        <>
          <button type="button" className={styles.episodes} onClick={() => EpisodePickerPanel.show(drama)}>
            <span>选集·全{drama.maxSort}集·免费观看</span>
            <Icon of={ChevronUp} size={18} />
          </button>
          <button
            type="button"
            aria-label="清屏"
            aria-pressed={isClean}
            className={styles.clean}
            onClick={() => setClean(!isClean)}
          >
            <Icon of={isClean ? Minimize : Maximize} size={20} />
          </button>
        </>
      }
    />
  )
})
