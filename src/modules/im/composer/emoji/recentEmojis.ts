import * as z from 'zod/mini'
import { preferences } from '@/platform/preferences/preferences'

const KEY = 'recentEmojis'
const LIMIT = 28

/** The emojis that were last used on this phone, the latest first. */
export const recentEmojis = {
  all: () => preferences.read(KEY, z.array(z.string())) ?? [],
  add(emoji: string) {
    const others = recentEmojis.all().filter((other) => other !== emoji)
    preferences.set(KEY, [emoji, ...others].slice(0, LIMIT))
  },
}
