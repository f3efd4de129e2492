import { observer } from 'mobx-react-lite'
import { WaitingSign } from '@/design/media/film/WaitingSign'
import { Pager } from '@/design/pager/Pager'
import { definePage } from '@/platform/navigation'
import { lazyPut, useController } from '@/platform/registry'
import { FloatingStars } from '../player/FloatingStars'
import { SpeedNotice } from '../player/SpeedNotice'
import { DramaDetailController } from './DramaDetailController'
import styles from './DramaDetailPage.module.css'
import { EpisodePage } from './EpisodePage'

const DramaDetailPage = observer(function DramaDetailPage() {
  const drama = useController(DramaDetailController)
  const { episodes, list, notice } = drama
  return (
    <div className={styles.page} data-wide="">
      <Pager
        upright
        reuses
        count={episodes.length}
        index={drama.currentIndex}
        keyOf={(index) => episodes[index]!.id}
        onChange={(index) => drama.turnTo(index)}
      >
        {(index) => <EpisodePage index={index} />}
      </Pager>
      {!list.value && list.failure === null && (
        <div className={styles.waiting}>
          <WaitingSign />
        </div>
      )}
      {!list.value && list.failure !== null && (
        <button type="button" className={styles.failed} onClick={() => list.reload()}>
          加载失败，点击重试
        </button>
      )}
      {notice && <p className={styles.notice}>{notice}</p>}
      <SpeedNotice press={drama.speedPress} />
      <FloatingStars stars={drama.stars} />
    </div>
  )
})

export default definePage<'/drama/detail'>({
  bind: (args) => lazyPut(DramaDetailController, () => new DramaDetailController(args)),
  view: DramaDetailPage,
})
