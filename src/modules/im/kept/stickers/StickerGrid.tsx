import { Plus } from 'lucide-react'
import type { StickerItem } from '@/api/records/StickerItem'
import { NetworkPicture } from '@/core/views/NetworkPicture'
import { Icon } from '@/design/icon/Icon'
import { faceOf } from './faceOf'
import styles from './StickerGrid.module.css'

interface Props {
  stickers: StickerItem[]
  onStickerTap: (sticker: StickerItem) => void
  /** Runs when the first cell, the one for adding, is tapped. Without it there is no such cell. */
  onAddTap?: () => void
  /** The ids of the chosen stickers, in the order in which they were tapped. Given only while several can be chosen. */
  selectedIds?: readonly string[]
}

/** The user's stickers, five in a row. */
export const StickerGrid = ({ stickers, onStickerTap, onAddTap, selectedIds }: Props) => (
  <div className={styles.grid}>
    {onAddTap && (
      <button type="button" className={styles.add} aria-label="添加表情" onClick={onAddTap}>
        <Icon of={Plus} size={28} weight={1.5} />
      </button>
    )}
    {stickers.map((sticker, at) => {
      const place = selectedIds?.indexOf(sticker.stickerId) ?? -1
      return (
        <button
          key={sticker.stickerId}
          type="button"
          aria-label={`表情${at + 1}`}
          aria-pressed={selectedIds && place >= 0}
          onClick={() => onStickerTap(sticker)}
        >
          <StickerPicture {...sticker} />
          {selectedIds && <span className={styles.mark}>{place >= 0 && place + 1}</span>}
        </button>
      )
    })}
  </div>
)

function StickerPicture({ localPath, thumbnailUrl, originalUrl, remoteData, builtinIndex }: StickerItem) {
  const src = localPath || (thumbnailUrl ?? originalUrl ?? remoteData)
  const face = !src && faceOf(builtinIndex)
  if (face) return <span className={styles.face}>{face}</span>
  return <NetworkPicture src={src || undefined} ring className={styles.picture} />
}
