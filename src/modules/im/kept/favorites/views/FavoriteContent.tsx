import type { FavoriteItem } from '../FavoriteItem'
import styles from './FavoriteContent.module.css'
import { FavoriteFile } from './FavoriteFile'
import { FavoriteThumbnail } from './FavoriteThumbnail'
import { FavoriteVoiceBubble } from './FavoriteVoiceBubble'

/** The small form of a kept message, for lists. */
export function FavoriteContent({ item }: { item: FavoriteItem }) {
  switch (item.contentType) {
    case 'image':
    case 'video':
      return <FavoriteThumbnail item={item} className={styles.thumbnail} />
    case 'voice':
      return <FavoriteVoiceBubble item={item} />
    case 'file':
      return <FavoriteFile item={item} />
    case 'text':
      return <p className={styles.text}>{item.content}</p>
  }
}
