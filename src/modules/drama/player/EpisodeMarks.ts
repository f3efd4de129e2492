import { observable } from 'mobx'
import { Apis } from '@/api/Apis'
import type { Episode } from '@/api/records/drama/Episode'
import { account } from '@/platform/registry'
import { dramaChanges } from '../dramaChanges'

type Marks = Pick<Episode, 'liked' | 'likeCount' | 'collected' | 'collectCount'>

/**
 * The kinds of marks: the field with the number of users who set it, and the request that sets or removes it. The
 * request answers whether the episode is marked now.
 */
const KINDS = {
  liked: { count: 'likeCount', send: Apis.dramaInfoLike },
  collected: { count: 'collectCount', send: Apis.dramaInfoCollect },
} as const

/**
 * Which episodes the user likes and collects, for all pages. A tap shows at once, and the server's answer corrects it
 * if necessary.
 */
export class EpisodeMarks {
  private readonly known = observable.map<string, Marks>()
  private readonly asking = new Set<string>()

  of(episode: Episode): Marks {
    return this.known.get(episode.id) ?? episode
  }

  /** Takes over the marks of episodes that the server has just sent. */
  learn(episodes: Episode[]): Episode[] {
    for (const { id, liked, likeCount, collected, collectCount } of episodes)
      if (!this.asking.has(id)) this.known.set(id, { liked, likeCount, collected, collectCount })
    return episodes
  }

  /** Sets or removes a mark. Does nothing while the server hasn't answered the last tap on this episode. */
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
    // The API client has already told the user about a failure.
    const isMarked = await send({ id }).catch(() => !isOn)
    this.asking.delete(id)
    if (isMarked === isOn) dramaChanges.tell()
    else this.known.set(id, before)
  }
}

account.lazyPut(EpisodeMarks)
