import * as z from 'zod/mini'
import { preferences } from '@/platform/preferences/preferences'
import { account } from '@/platform/registry'

/** The last watched episode, and the place in its film in ms. */
const Place = z.object({ videoId: z.string(), position: z._default(z.int(), 0) })
export type Place = z.infer<typeof Place>

const Watched = z.array(z.string())

/**
 * The user's place in a drama, and which of its episodes were watched on this phone. For each drama the phone remembers
 * one user: whoever has opened it last.
 */
export class DramaProgress {
  private readonly placeKey: string
  private readonly watchedKey: string

  constructor(dramaId: string) {
    this.placeKey = `drama_progress_${dramaId}`
    this.watchedKey = `watched_episodes_drama_${dramaId}`
    const userKey = `drama_progress_user_${dramaId}`
    const former = preferences.get(userKey)
    if (former === account.person) return
    preferences.set(userKey, account.person)
    // Whoever has watched as a guest goes on after signing in. Older versions didn't write down whose progress it was.
    if (former) for (const key of [this.placeKey, this.watchedKey]) preferences.remove(key)
  }

  get place(): Place | undefined {
    return preferences.read(this.placeKey, Place)
  }

  leave(videoId: string, positionMs: number) {
    preferences.set(this.placeKey, { videoId, position: Math.trunc(positionMs) })
  }

  /** The indexes of the watched episodes, counted from 0, in the order in which they were first watched. */
  get watched(): number[] {
    return (preferences.read(this.watchedKey, Watched) ?? []).map(Number)
  }

  watch(index: number) {
    const { watched } = this
    if (!watched.includes(index)) preferences.set(this.watchedKey, [...watched, index].map(String))
  }
}
