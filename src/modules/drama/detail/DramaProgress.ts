import * as z from 'zod/mini'
import { preferences } from '@/platform/preferences/preferences'
import { account } from '@/platform/registry'

/** The last watched episode, and the place in its film in ms. */
const Place = z.object({ videoId: z.string(), position: z._default(z.int(), 0) })
type Place = z.infer<typeof Place>

const Texts = z.array(z.string())

/** The dramas whose progress the phone remembers, by their ids, the latest first. */
const RECENT = 'drama_progress_recent'
/** Without an end, the progress would fill the room that all settings share. */
const MOST = 200

const keysOf = (dramaId: string) => ({
  user: `drama_progress_user_${dramaId}`,
  place: `drama_progress_${dramaId}`,
  watched: `watched_episodes_drama_${dramaId}`,
})

/**
 * The user's place in a drama, and which of its episodes were watched on this phone. For each drama the phone remembers
 * one user: whoever has opened it last.
 */
export class DramaProgress {
  private readonly keys: ReturnType<typeof keysOf>

  constructor(dramaId: string) {
    this.keys = keysOf(dramaId)
    forgetOldest(dramaId)
    const { user, place, watched } = this.keys
    const former = preferences.get(user)
    if (former === account.person) return
    preferences.set(user, account.person)
    // Whoever has watched as a guest goes on after signing in.
    if (former) for (const key of [place, watched]) preferences.remove(key)
  }

  get place(): Place | undefined {
    return preferences.read(this.keys.place, Place)
  }

  leave(videoId: string, positionMs: number) {
    preferences.set(this.keys.place, { videoId, position: Math.trunc(positionMs) })
  }

  /** The indexes of the watched episodes, counted from 0, in the order in which they were first watched. */
  get watched(): number[] {
    return (preferences.read(this.keys.watched, Texts) ?? []).map(Number)
  }

  watch(index: number) {
    const { watched } = this
    if (!watched.includes(index)) preferences.set(this.keys.watched, [...watched, index].map(String))
  }
}

function forgetOldest(latest: string) {
  const others = (preferences.read(RECENT, Texts) ?? []).filter((id) => id !== latest)
  const recent = [latest, ...others]
  preferences.set(RECENT, recent.slice(0, MOST))
  for (const id of recent.slice(MOST)) for (const key of Object.values(keysOf(id))) preferences.remove(key)
}
