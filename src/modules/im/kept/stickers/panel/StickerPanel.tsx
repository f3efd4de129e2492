/*
 * Puts the emoji picker and the user's own stickers behind two tabs. Emojis go straight into the
 * given text field, while a tapped sticker is handed to the caller. The stickers come from the
 * shared OwnStickers, which is asked for a fresh list when their tab is tapped.
 */
import { Heart, Smile } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { StickerItem } from '@/api/records/StickerItem'
import { Icon } from '@/design/icon/Icon'
import { ActivityIndicator } from '@/design/spinner/ActivityIndicator'
import { EmojiPicker } from '@/modules/im/composer/emoji/EmojiPicker'
import type { TextEditing } from '@/modules/im/composer/TextEditing'
import { nav } from '@/platform/navigation'
import { find, useController } from '@/platform/registry'
import { OwnStickers } from '../OwnStickers'
import { StickerGrid } from '../StickerGrid'
import styles from './StickerPanel.module.css'

/**
 * The order matters: openTab and the contents below go by position, with 0 for the emojis and 1
 * for the stickers.
 */
const TABS = [
  { label: '表情符号', icon: Smile },
  { label: '收藏的表情', icon: Heart },
]

interface Props {
  /** The text field into which the emojis go. */
  field: TextEditing
  onStickerTap: (sticker: StickerItem) => void
}

/** The panel with emojis for the text, and with stickers that are sent when they are tapped. */
export function StickerPanel({ field, onStickerTap }: Props) {
  const [open, setOpen] = useState(0)
  const openTab = (at: number) => {
    setOpen(at)
    // Tapping the tab again while it is open also refreshes. Quick taps cost nothing extra, since
    // refresh hands back the request that is still running.
    if (at === 1) void find(OwnStickers).refresh()
  }
  return (
    <div className={styles.panel}>
      <div className={styles.tabs} role="tablist">
        {TABS.map(({ label, icon }, at) => (
          <button
            key={label}
            type="button"
            role="tab"
            aria-label={label}
            aria-selected={at === open}
            onClick={() => openTab(at)}
          >
            <Icon of={icon} size={22} weight={1.5} />
          </button>
        ))}
      </div>
      {/* Only hidden, so that the emojis keep their scrolled place. */}
      <div className={styles.content} hidden={open !== 0}>
        <EmojiPicker field={field} />
      </div>
      {open === 1 && (
        <div className={styles.content}>
          <Favorites onStickerTap={onStickerTap} />
        </div>
      )}
    </div>
  )
}

/**
 * The list is looked at before the failure, so stickers already there stay visible when a refresh
 * fails. An empty list is still a list and shows the grid with just its adding cell. Without a
 * list, a null failure means waiting, and any other failure gives the button for another try.
 */
const Favorites = observer(function Favorites({ onStickerTap }: Pick<Props, 'onStickerTap'>) {
  const { list } = useController(OwnStickers)
  return (
    <div className={styles.favorites}>
      <h2>添加单个表情</h2>
      {list.value ? (
        <StickerGrid
          stickers={list.value}
          onStickerTap={onStickerTap}
          onAddTap={() => void nav.to('/chat/sticker_add')}
        />
      ) : list.failure === null ? (
        <ActivityIndicator className={styles.waiting} />
      ) : (
        <button type="button" className={styles.failed} onClick={() => list.reload()}>
          表情加载失败，点击重试
        </button>
      )}
    </div>
  )
})
