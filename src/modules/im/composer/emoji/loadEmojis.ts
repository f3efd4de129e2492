import address from 'emoji-picker-element-data/zh/emojibase-native/data.json?url'
import { newestEmojiVersion } from './newestEmojiVersion'

export interface Emoji {
  emoji: string
  annotation: string
  /** Further words by which it is found. */
  tags?: string[]
  group: number
  version: number
  /** The same emoji in other skin colours. */
  skins?: { emoji: string }[]
}

let loading: Promise<Emoji[]> | undefined

/** The emojis that this phone can draw, in the order of a keyboard. */
export function loadEmojis(): Promise<Emoji[]> {
  loading ??= read().catch((error) => {
    loading = undefined
    throw error
  })
  return loading
}

async function read() {
  const all = (await (await fetch(address)).json()) as Emoji[]
  const newest = newestEmojiVersion()
  return all.filter(({ version }) => version <= newest)
}
