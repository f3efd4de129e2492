/*
 * Shows emojis by category or by search, and writes the tapped one at the cursor of a
 * `TextEditing`. The full list is requested once after mounting and feeds both the categories and
 * the search, while the recent emojis come from the phone's preferences and so don't wait for it.
 * A tap in a grid or in a menu of skin colours ends in the same callback, which inserts the emoji
 * and then remembers it. A keyword other than null switches to the search view, and the chosen
 * category outlasts that.
 */
import {
  Car,
  ChevronLeft,
  Clock,
  Delete,
  Flag,
  Hand,
  Lightbulb,
  PawPrint,
  Pizza,
  Search,
  Shapes,
  Smile,
  Trophy,
} from 'lucide-react'
import { useEffect, useState } from 'react'
import { VList } from 'virtua'
import { SearchBox } from '@/design/bar/SearchBox'
import { Icon } from '@/design/icon/Icon'
import { PopupMenu } from '@/design/popup_menu/PopupMenu'
import { imTexts } from '@/design/strings/imTexts'
import type { TextEditing } from '../TextEditing'
import styles from './EmojiPicker.module.css'
import { type Emoji, loadEmojis } from './loadEmojis'
import { recentEmojis } from './recentEmojis'

const COLUMNS = 10
/**
 * The other tabs use groups from 0 upwards, so -1 can't be mistaken for one of them.
 */
const RECENT = -1

/**
 * Group 2 has no tab, so an emoji of that group can be found by searching but under no category.
 */
const CATEGORIES = [
  { group: RECENT, label: '最近使用', icon: Clock },
  { group: 0, label: '笑脸', icon: Smile },
  { group: 1, label: '人物', icon: Hand },
  { group: 3, label: '动物和自然', icon: PawPrint },
  { group: 4, label: '食物', icon: Pizza },
  { group: 5, label: '旅行', icon: Car },
  { group: 6, label: '活动', icon: Trophy },
  { group: 7, label: '物品', icon: Lightbulb },
  { group: 8, label: '符号', icon: Shapes },
  { group: 9, label: '旗帜', icon: Flag },
]

interface Props {
  field: TextEditing
  canSearch?: boolean
}

/** A panel that writes emojis into a text field, and deletes there. */
export function EmojiPicker({ field, canSearch }: Props) {
  const [group, setGroup] = useState(RECENT)
  /** null unless the user searches. */
  const [keyword, setKeyword] = useState<string | null>(null)
  // Stays empty until loading succeeds. After a failure only a new mount tries again, which works
  // because `loadEmojis` forgets a failed promise.
  const [emojis, setEmojis] = useState<Emoji[]>([])
  useEffect(() => {
    loadEmojis().then(setEmojis, (error) => console.warn('Loading the emojis:', error))
  }, [])
  // `insert` uses the selection kept by the text field, not the focus, so picking also works while
  // the search box has the focus.
  const pick = (emoji: string) => {
    field.insert(emoji)
    recentEmojis.add(emoji)
  }

  if (keyword !== null) {
    // Spaces alone are trimmed to an empty word, which shows no grid at all instead of the text
    // for no results.
    const found = named(keyword.trim().toLowerCase(), emojis)
    return (
      <div
        className={styles.picker}
        // The keyboard stays open for the next emoji.
        onMouseDown={(event) => {
          // The search box must still get its own presses, or a tap couldn't focus it or move its
          // cursor.
          if (!(event.target instanceof HTMLInputElement)) event.preventDefault()
        }}
      >
        <div className={styles.search} data-emoji-search>
          <button type="button" aria-label="返回" onClick={() => setKeyword(null)}>
            <Icon of={ChevronLeft} size={20} weight={1.5} />
          </button>
          <SearchBox value={keyword} onChange={setKeyword} autoFocus />
        </div>
        {found && <Grid key={keyword} emojis={found} emptyText={imTexts.searchNotFound} onPick={pick} />}
      </div>
    )
  }
  return (
    <div className={styles.picker}>
      <div className={styles.categories} role="tablist">
        {canSearch && (
          <button type="button" aria-label={imTexts.search} onClick={() => setKeyword('')}>
            <Icon of={Search} size={20} weight={1.5} />
          </button>
        )}
        {CATEGORIES.map(({ group: other, label, icon }) => (
          <button
            key={label}
            type="button"
            role="tab"
            aria-label={label}
            aria-selected={other === group}
            onClick={() => setGroup(other)}
          >
            <Icon of={icon} size={20} weight={1.5} />
          </button>
        ))}
        <button type="button" aria-label="删除" onClick={() => field.deleteBackward()}>
          <Icon of={Delete} size={20} weight={1.5} />
        </button>
      </div>
      {group === RECENT ? (
        <RecentGrid onPick={pick} />
      ) : (
        <Grid key={group} emojis={emojis.filter((emoji) => emoji.group === group)} onPick={pick} />
      )}
    </div>
  )
}

/**
 * The emojis that go by this word; null as long as there is nothing to look for, or nothing to look in. Their names are
 * short: what people call 爱心 goes by 爱 and by 心.
 */
const named = (word: string, emojis: Emoji[]) =>
  word && emojis.length > 0
    ? emojis.filter(({ annotation, tags = [] }) => {
        const names = [annotation, ...tags].join()
        // The characters may stand in different names and in any order, so 心爱 finds the same
        // emojis as 爱心.
        return [...word].every((sign) => names.includes(sign))
      })
    : null

type Shown = Pick<Emoji, 'emoji' | 'annotation' | 'skins'>

interface GridProps {
  emojis: Shown[]
  emptyText?: string
  onPick: (emoji: string) => void
}

function Grid({ emojis, emptyText, onPick }: GridProps) {
  // A category passes no `emptyText`, so it shows a blank list while the emojis are still loading,
  // not a claim that there are none.
  if (emptyText && !emojis.length) return <p className={styles.empty}>{emptyText}</p>
  // Cuts the flat list into rows for the virtual list. 28 emojis make ceil(28 / 10) = 3 rows, the
  // last being slice(20, 30) with 8 emojis. No row is ever empty, so `row[0]` below exists.
  const rows = Array.from({ length: Math.ceil(emojis.length / COLUMNS) }, (_, at) =>
    emojis.slice(at * COLUMNS, (at + 1) * COLUMNS),
  )
  return (
    <VList className={styles.grid} data={rows}>
      {(row) => (
        <div key={row[0]!.emoji} className={styles.row}>
          {row.map((emoji) => (
            <EmojiButton key={emoji.emoji} {...emoji} onPick={onPick} />
          ))}
        </div>
      )}
    </VList>
  )
}

function RecentGrid({ onPick }: Pick<GridProps, 'onPick'>) {
  // Read once, so that the emojis don't change places below the finger.
  const [recent] = useState(recentEmojis.all)
  // Only the emoji itself was stored, so it also serves as its label. Without `skins` there is no
  // long press menu here.
  return (
    <Grid
      emojis={recent.map((emoji) => ({ emoji, annotation: emoji }))}
      emptyText="暂无最近使用"
      onPick={onPick}
    />
  )
}

interface ButtonProps extends Shown {
  onPick: (emoji: string) => void
}

/** A long press on an emoji offers its other skin colours. */
function EmojiButton({ emoji, annotation, skins, onPick }: ButtonProps) {
  const button = (
    <button type="button" aria-label={annotation} onClick={() => onPick(emoji)}>
      {emoji}
    </button>
  )
  // An emoji without other colours needs no menu. For the rest, the menu begins with the emoji
  // itself, since `skins` holds only the variants.
  if (!skins) return button
  return (
    <PopupMenu
      pressType="longPress"
      horizontalMargin={10}
      position="top"
      menu={(hide) => (
        <div className={styles.skins}>
          {[emoji, ...skins.map((skin) => skin.emoji)].map((skin) => (
            <button
              key={skin}
              type="button"
              onClick={() => {
                hide()
                onPick(skin)
              }}
            >
              {skin}
            </button>
          ))}
        </div>
      )}
    >
      {button}
    </PopupMenu>
  )
}
