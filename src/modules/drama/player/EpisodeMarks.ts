import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import type { Episode } from '@/api/records/drama/Episode'
import { account } from '@/platform/registry'
import { dramaChanges } from '../dramaChanges'

type Marks = Pick<Episode, 'liked' | 'likeCount' | 'collected' | 'collectCount'>

/** How an episode is marked, and what marks it or takes that back: each answers whether it is marked now. */
const KINDS = {
  liked: { count: 'likeCount', send: Apis.dramaInfoLike },
  collected: { count: 'collectCount', send: Apis.dramaInfoCollect },
} as const

/**
 * What the user likes and collects, on all pages alike and as he has just tapped it: the server is told meanwhile and has
 * the last word.
 */
export class EpisodeMarks {
  private readonly known = observable.map<string, Marks>()
  private readonly asking = new Set<string>()

  of(episode: Episode): Marks {
    return this.known.get(episode.id) ?? episode
  }

  /** Episodes have come from the server: what they say is newer than what other pages have shown so far. */
  learn(episodes: Episode[]): Episode[] {
    for (const { id, liked, likeCount, collected, collectCount } of episodes)
      if (!this.asking.has(id)) this.known.set(id, { liked, likeCount, collected, collectCount })
    return episodes
  }

  /** Does nothing while the server hasn't answered to the last tap on this episode. */
  async toggle(episode: Episode, kind: keyof typeof KINDS) {
    const { id } = episode
    if (this.asking.has(id)) return
    const { count, send } = KINDS[kind]
    const { liked, likeCount, collected, collectCount } = this.of(episode)
    const before = { liked, likeCount, collected, collectCount }
    const isOn = !before[kind]
    this.known.set(id, {
      ...before,
      [kind]: isOn,
      [count]: Math.max(0, before[count] + (isOn ? 1 : -1)),
    })
    this.asking.add(id)
    // The client has told why it failed.
    const isMarked = await send({ id }).catch(() => !isOn)
    this.asking.delete(id)
    if (isMarked === isOn) dramaChanges.tell()
    else this.known.set(id, before)
  }
}

account.lazyPut(EpisodeMarks)
