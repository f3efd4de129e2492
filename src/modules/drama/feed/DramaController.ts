import { observable, reaction, when } from 'mobx'
import { Apis } from '@/api/Apis'
import type { Episode } from '@/api/records/drama/Episode'
import { LoginSession } from '@/core/session/LoginSession'
import { PagedList } from '@/design/refresh/PagedList'
import { retries } from '@/design/refresh/retries'
import { nav } from '@/platform/navigation'
import { account, find } from '@/platform/registry'
import { EpisodePlayer } from '../player/EpisodePlayer'
import { isAtEdge } from '../player/isAtEdge'
import type { Touch } from '../player/watchTouch'
import { MemberDialog } from './MemberDialog'

const PAGE_SIZE = 10
/** The next page of the feed is loaded when only so many episodes are left. */
const REMAINING = 3

/** An episode that comes again later is shown again, but never beside itself: neighbours need films of their own. */
function withoutRepeated(episodes: Episode[]): Episode[] {
  const shown: Episode[] = []
  for (const episode of episodes)
    if (shown.slice(-2).every(({ id }) => id !== episode.id)) shown.push(episode)
  return shown
}

/**
 * The feed: episodes of all dramas, one after the other. Everybody may look through them, but they play only for
 * members.
 */
export class DramaController extends EpisodePlayer {
  @observable accessor currentIndex = 0
  readonly feed = new PagedList(
    async (page, options) => {
      // The answer contains what the user likes, so the request waits for a login that is still being restored.
      await this.session.isRestored()
      const userId = this.session.userInfo?.id ?? null
      const { list } = await Apis.dramaInfoPage({ page, size: PAGE_SIZE, userId }, options)
      // The feed has no end: the server finds episodes for each page. Only an empty first page ends it.
      return { list: this.marks.learn(list), hasMore: page > 1 || list.length > 0 }
    },
    { withoutRepeated },
  )
  protected readonly edge = 1 / 6
  private readonly session = find(LoginSession)

  onInit() {
    const { signal } = this.page
    void this.feed.reload()
    retries.follow(() => this.feed.retry(), signal)
    reaction(
      () => account.person,
      () => this.feed.isLoaded && this.feed.renew(),
      { signal },
    )
    when(
      () => this.feed.isLoaded,
      () => this.session.isMember && this.play(),
      { signal },
    )
    when(
      () => this.feed.isLoaded && this.page.phase === 'open' && nav.top === this.page,
      () => {
        if (!this.session.isMember) void this.offerMembership()
      },
      { signal },
    )
    reaction(
      () => this.reel.current?.phase === 'ended',
      (hasEnded) => hasEnded && this.reel.current?.play(),
      { signal },
    )
  }

  /** Shows another episode. */
  turnTo(index: number) {
    this.currentIndex = index
    // Nothing in the feed tells the speed, so it holds for one episode.
    this.reel.setSpeed(1)
    if (!this.session.isMember) return this.reel.current?.pause()
    this.play()
    this.loadAhead()
  }

  override touchesOf(episode: Episode, surface: HTMLElement): Touch {
    const touches = super.touchesOf(episode, surface)
    return {
      ...touches,
      onTap: (place) => isAtEdge(place.x, this.edge) || touches.onTap?.(place),
      // On the last loaded episode a flick shows no other one, so the flick itself has to repeat the request that
      // failed.
      onFlick: (direction) => direction < 0 && this.session.isMember && this.loadAhead(),
    }
  }

  openDrama(episode: Episode) {
    this.asMember(() => nav.to('/drama/detail', { videoInfo: episode }))
  }

  search() {
    this.asMember(() => nav.to('/drama/search'))
  }

  private loadAhead() {
    if (this.feed.items.length - 1 - this.currentIndex <= REMAINING) void this.feed.loadMore()
  }

  private get episode(): Episode | undefined {
    return this.feed.items[this.currentIndex]
  }

  /** Plays the episode from where it was left, for a user who looks at the next one and comes back. */
  private play() {
    const { items } = this.feed
    if (!this.episode) return
    this.reel.show(items, this.currentIndex, { startMs: this.reel.playerOf(this.episode.id)?.positionMs })
  }

  protected override togglePlay() {
    const { current } = this.reel
    const isInView = current && current === this.reel.playerOf(this.episode?.id)
    if (!this.session.isMember) void this.offerMembership()
    // After the user has just become a member, no film has been started yet.
    else if (isInView) current.toggle()
    else this.play()
  }

  private asMember(act: () => unknown) {
    this.reel.current?.pause()
    void (this.session.isMember ? act() : this.offerMembership())
  }

  private offerMembership() {
    this.reel.current?.pause()
    return MemberDialog.show()
  }
}
