import { ChevronRight, Clapperboard, Search } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { Episode } from '@/api/records/drama/Episode'
import { Icon } from '@/design/icon/Icon'
import { useController } from '@/platform/registry'
import { EpisodeFrame } from '../player/EpisodeFrame'
import { DramaController } from './DramaController'
import styles from './ShortVideoItem.module.css'

/** One episode of the feed, with a button that opens its drama. */
export const ShortVideoItem = observer(function ShortVideoItem({ episode }: { episode: Episode }) {
  const feed = useController(DramaController)
  return (
    <EpisodeFrame
      player={feed}
      episode={episode}
      label={episode.title}
      shareCount={episode.shareCount}
      top={
        <button type="button" aria-label="搜索" className={styles.search} onClick={() => feed.search()}>
          <Icon of={Search} />
        </button>
      }
      footer={
        <button type="button" className={styles.drama} onClick={() => feed.openDrama(episode)}>
          <Icon of={Clapperboard} size={18} />
          <span>观看完整短剧·全{episode.maxSort}集</span>
          <Icon of={ChevronRight} size={18} />
        </button>
      }
    />
  )
})
