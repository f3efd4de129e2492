import * as z from 'zod/mini'
import { preferences } from '@/platform/preferences/preferences'

const KEY = 'search_history'
const MOST = 10

/** What was searched for on this device, the newest first. */
export const searchHistory = {
  read(): string[] {
    return preferences.read(KEY, z.array(z.string())) ?? []
  },

  /** Answers the history with this keyword in front. */
  add(keyword: string): string[] {
    const others = this.read().filter((other) => other !== keyword)
    return write([keyword, ...others].slice(0, MOST))
  },

  clear: () => write([]),
}

function write(keywords: string[]): string[] {
  try {
    preferences.set(KEY, keywords)
  } catch (error) {
    // A full store is no reason not to search.
    console.warn('Keeping the search history:', error)
  }
  return keywords
}
