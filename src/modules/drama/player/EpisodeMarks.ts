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
  /** The requests that the server hasn't answered yet, each as the kind and the episode's id. */
  private readonly asking = new Set<string>()

  of(episode: Episode): Marks {
    return this.known.get(episode.id) ?? episode
  }

  /** Takes over the marks of episodes that the server has just sent. */
  learn(episodes: Episode[]): Episode[] {
    for (const episode of episodes)
      if (!Object.keys(KINDS).some((kind) => this.asking.has(kind + episode.id)))
        this.known.set(episode.id, marksIn(episode))
    return episodes
  }

  /** Sets or removes a mark. Does nothing while the server hasn't answered the last tap on this very mark. */
  async toggle(episode: Episode, kind: keyof typeof KINDS) {
    const { id } = episode
    const request = kind + id
    if (this.asking.has(request)) return
    const { count, send } = KINDS[kind]
    const { [kind]: wasOn, [count]: former } = this.of(episode)
    const show = (isOn: boolean, number: number) =>
      this.known.set(id, { ...marksIn(this.of(episode)), [kind]: isOn, [count]: number })
    show(!wasOn, Math.max(0, former + (wasOn ? -1 : 1)))
    this.asking.add(request)
    // The API client has already told the user about a failure.
    const isMarked = await send({ id }).then(
      (isOn) => isOn ?? !wasOn,
      () => wasOn,
    )
    this.asking.delete(request)
    if (isMarked === wasOn) show(wasOn, former)
    else dramaChanges.tell()
  }
}

const marksIn = ({ liked, likeCount, collected, collectCount }: Marks): Marks => ({
  liked,
  likeCount,
  collected,
  collectCount,
})

account.lazyPut(EpisodeMarks)
