import { Image, Play } from 'lucide-react'
import { resourceUrls } from '@/core/messaging/resourceUrls'
import { Icon } from '@/design/icon/Icon'
import { PictureView } from '@/modules/im/views/PictureView'
import type { FavoriteItem } from '../FavoriteItem'
import styles from './FavoriteThumbnail.module.css'

interface Props {
  item: FavoriteItem
  /** The name by which the full-screen viewer finds this view and grows out of it. */
  heroTag?: string
  className?: string
}

/** A picture, or the cover of a video. The caller sets the size. */
export function FavoriteThumbnail({ item, heroTag, className = '' }: Props) {
  const { contentType, content, thumbnailUrl, durationLabel } = item
  const isVideo = contentType === 'video'
  const nothing = isVideo ? null : <Icon of={Image} size={20} className={styles.sign} />
  return (
    <div className={`${styles.thumbnail} ${className}`} data-hero={heroTag}>
      <PictureView
        className={styles.picture}
        addresses={[resourceUrls.adjustThumbnailAbsoluteString(thumbnailUrl)]}
        label={content}
        waiting={null}
        broken={nothing}
      />
      {isVideo && <Icon of={Play} size={28} filled weight={0} className={styles.sign} />}
      {isVideo && durationLabel && <span className={styles.duration}>{durationLabel}</span>}
    </div>
  )
}
