import { Flame } from 'lucide-react'
import type { Episode } from '@/api/records/drama/Episode'
import { countText } from '@/core/texts/countText'
import { DramaCover } from '@/core/views/drama/DramaCover'
import { RankBadge } from '@/core/views/RankBadge'
import { Icon } from '@/design/icon/Icon'
import { DramaBadge } from '../catalogue/DramaBadge'
import { openDrama } from '../catalogue/openDrama'
import styles from './RankedDrama.module.css'

interface Props {
  drama: Episode
  /** The drama's place in the ranking, counted from 1. */
  rank: number
}

export const RankedDrama = ({ drama, rank }: Props) => (
  <li>
    <button type="button" className={styles.row} onClick={() => openDrama(drama)}>
      <DramaCover drama={drama} className={styles.cover}>
        {rank <= 3 ? (
          <RankBadge rank={rank} className={styles.medal} />
        ) : (
          <span className={styles.rank}>{rank}</span>
        )}
      </DramaCover>
      <span className={styles.texts}>
        <span className={styles.head}>
          <h3>{drama.title}</h3>
          <span>
            <Icon of={Flame} size={13} filled />
            {countText(drama.viewCount)}推荐
          </span>
        </span>
        <span className={styles.line}>{drama.topics?.join(' · ')}</span>
        <span className={styles.line}>{drama.introduction}</span>
        <span className={styles.tags}>
          <DramaBadge drama={drama} className={styles.badge} />
          <span>{countText(drama.viewCount)}热度</span>
          <span>{countText(drama.likeCount)}次点赞</span>
        </span>
      </span>
    </button>
  </li>
)
