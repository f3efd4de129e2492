import { Forward, Heart, Star } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { Episode } from '@/api/records/drama/Episode'
import { countText } from '@/core/texts/countText'
import { Icon } from '@/design/icon/Icon'
import type { EpisodeMarks } from './EpisodeMarks'
import styles from './SideActions.module.css'

interface Props {
  episode: Episode
  marks: EpisodeMarks
  /** The number below the share button. */
  shareCount: number
  onShare: () => void
}

/** The buttons beside an episode: collect, like and share. */
export const SideActions = observer(function SideActions({ episode, marks, shareCount, onShare }: Props) {
  const { liked, likeCount, collected, collectCount } = marks.of(episode)
  return (
    <div className={styles.actions}>
      <button
        type="button"
        aria-label="收藏"
        aria-pressed={collected}
        className={styles.collect}
        onClick={() => marks.toggle(episode, 'collected')}
      >
        <Icon of={Star} size={32} filled />
        {countText(collectCount)}
      </button>
      <button
        type="button"
        aria-label="点赞"
        aria-pressed={liked}
        className={styles.like}
        onClick={() => marks.toggle(episode, 'liked')}
      >
        <Icon of={Heart} size={32} filled />
        {countText(likeCount)}
      </button>
      <button type="button" aria-label="分享" onClick={onShare}>
        <Icon of={Forward} size={32} filled />
        {countText(shareCount)}
      </button>
    </div>
  )
})
