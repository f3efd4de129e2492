import { observable, reaction, when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { Episode } from '@/api/records/drama/Episode'
import { Loaded } from '@/design/refresh/Loaded'
import { dramaChanges } from '../dramaChanges'
import { EpisodePlayer } from '../player/EpisodePlayer'
import type { Touch } from '../player/watchTouch'
import { DramaProgress } from './DramaProgress'

const NOTICE_MS = 1800

interface Opened {
  videoInfo: Episode
  isPlace?: boolean
}

interface Whereabouts {
  episode: Episode
  positionMs: number
}

/** Watching a drama, episode by episode. */
export class DramaDetailController extends EpisodePlayer {
  @observable accessor currentIndex = 0
  readonly list: Loaded<Episode[]>
  /** Of the first and the last episode, beyond which nothing follows. */
  @observable accessor notice = ''
  protected readonly edge = 1 / 3
  private readonly progress: DramaProgress
  private readonly opened: Episode
  /** The server tells that he is at the opened episode, until this phone knows better. */
  @observable accessor isPlace: boolean
  private noticeTimer?: ReturnType<typeof setTimeout>

  constructor({ videoInfo, isPlace = false }: Opened) {
    super()
    const { dramaId } = videoInfo
    const { signal } = this.page
    this.opened = videoInfo
    this.isPlace = isPlace
    this.progress = new DramaProgress(dramaId)
    this.list = new Loaded(
      async (options) => this.marks.learn(await Apis.dramaInfoListV2({ dramaId }, options)),
      signal,
    )
  }

  onInit() {
    const { signal } = this.page
    this.page.keep(this, z.object({ isPlace: z.boolean() }))
    const { place } = this.progress
    if (this.isPlace || !place || place.videoId === this.opened.id) this.reel.prepare(this.opened)
    void this.list.reload()
    when(
      () => this.list.value !== null,
      () => this.start(),
      { signal },
    )
    reaction(
      () => this.isWatched,
      (isWatched) => isWatched || void this.keep(this.whereabouts),
      { signal },
    )
    reaction(
      () => this.reel.current?.phase === 'ended',
      (hasEnded) => {
        if (!hasEnded) return
        // The last one waits for a tap, and shows it.
        if (this.episodes[this.currentIndex + 1]) this.turnTo(this.currentIndex + 1)
        else this.reel.current?.pause()
      },
      { signal },
    )
  }

  async onClose() {
    await this.keep(this.whereabouts)
    // The lists below are seen again.
    dramaChanges.tell()
  }

  /** Only the opened one until the drama's list is here. */
  get episodes(): Episode[] {
    return this.list.value?.length ? this.list.value : [this.opened]
  }

  get episode(): Episode {
    return this.episodes[this.currentIndex]!
  }

  get maxSort() {
    return this.opened.maxSort
  }

  get watched() {
    return this.progress.watched
  }

  /** Another episode is in view, or wanted there. After the last one the drama stays where it is. */
  turnTo(index: number) {
    if (index === this.currentIndex || !this.episodes[index]) return
    const { whereabouts } = this
    this.currentIndex = index
    this.reel.show(this.episodes, index)
    // Only now: the next film is to move at once.
    void this.keep(whereabouts)
    this.progress.watch(index)
  }

  override touchesOf(episode: Episode, surface: HTMLElement): Touch {
    const touches = super.touchesOf(episode, surface)
    return {
      ...touches,
      onDoubleTap: (place) => {
        // Near the bars nobody means the picture.
        const part = place.y / surface.clientHeight
        if (part >= 0.1 && part <= 0.85) touches.onDoubleTap?.(place)
      },
      onFlick: (direction) => {
        if (direction > 0 && episode === this.episodes[0]) this.tell('当前已是第一集')
        if (direction < 0 && episode === this.episodes.at(-1)) this.tell('已经是最后一集')
      },
    }
  }

  private tell(notice: string) {
    clearTimeout(this.noticeTimer)
    this.notice = notice
    this.noticeTimer = setTimeout(() => {
      this.notice = ''
    }, NOTICE_MS)
  }

  /** Where he left the drama, else at the episode that he tapped. */
  private start() {
    const { episodes, opened } = this
    const { place } = this.progress
    const indexOf = (id: string | undefined) => episodes.findIndex((episode) => episode.id === id)
    // Of another phone the server alone knows: what it tells as his place is newer than what was kept here.
    const wanted = this.isPlace ? [opened.id, place?.videoId] : [place?.videoId, opened.id]
    const index = [...wanted.map(indexOf), opened.sort - 1].find((at) => episodes[at]) ?? 0
    this.currentIndex = index
    this.reel.show(episodes, index, {
      startMs: episodes[index]!.id === place?.videoId ? place.position : 0,
    })
  }

  /** Where he is now. An episode that hasn't begun takes no place: the former one would be lost. */
  private get whereabouts(): Whereabouts | null {
    const { current } = this.reel
    if (!this.list.value || !current?.hasBegun) return null
    // Whoever has seen it to its end begins anew.
    return { episode: this.episode, positionMs: current.phase === 'ended' ? 0 : current.positionMs }
  }

  private async keep(whereabouts: Whereabouts | null) {
    if (!whereabouts) return
    const { id, dramaId } = whereabouts.episode
    this.progress.leave(id, whereabouts.positionMs)
    this.isPlace = false
    await Apis.dramaInfoDramaView({ dramaId, dramaItemId: id }, { quiet: true }).catch((error) =>
      console.warn('The view was not reported:', error),
    )
  }
}
