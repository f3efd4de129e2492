import { longPress } from '@/platform/gestures/longPress'
import type { FavoriteItem } from '../FavoriteItem'
import styles from './FavoriteMediaRow.module.css'
import { FavoriteThumbnail } from './FavoriteThumbnail'
import type { MediaRow } from './mediaRows'

interface Props {
  row: MediaRow
  onPress: (item: FavoriteItem) => void
  onLongPress: (item: FavoriteItem) => void
}

/** A row in the grid of pictures and videos. */
export const FavoriteMediaRow = ({ row, onPress, onLongPress }: Props) =>
  'month' in row ? (
    <h2 className={styles.month}>{row.month}</h2>
  ) : (
    <div className={styles.row}>
      {row.items.map((item) => (
        <button
          key={item.id}
          type="button"
          aria-label={`${item.senderName} ${item.content}`}
          onClick={() => onPress(item)}
          onPointerDown={longPress(() => onLongPress(item))}
        >
          <FavoriteThumbnail item={item} className={styles.cell} />
        </button>
      ))}
    </div>
  )
