import { observable, reaction, when } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { Episode } from '@/api/records/drama/Episode'
import { Loaded } from '@/design/refresh/Loaded'
import type { RouteArgs } from '@/platform/navigation'
import { betweenFrames } from '@/platform/time/betweenFrames'
import { dramaChanges } from '../dramaChanges'
import { EpisodePlayer } from '../player/EpisodePlayer'
import type { Touch } from '../player/watchTouch'
import { DramaProgress } from './DramaProgress'

const NOTICE_MS = 1800

interface Whereabouts {
  episode: Episode
  positionMs: number
}

/** The page on which the user watches one drama, episode by episode. */
export class DramaDetailController extends EpisodePlayer {
  @observable accessor currentIndex = 0
  readonly list: Loaded<Episode[]>
  /** Says that this is the first or the last episode. */
  @observable accessor notice = ''
  protected readonly edge = 1 / 3
  private readonly progress: DramaProgress
  private readonly opened: Episode
  /**
   * True while the opened episode is the place that the server has remembered for the user. It ends when this phone has
   * a newer place.
   */
  @observable accessor isPlace: boolean
  /** What the user has turned away from is saved between frames, so that the next film begins without delay. */
  private readonly unsaved: (() => void)[] = []
  private noticeTimer?: ReturnType<typeof setTimeout>

  constructor({ videoInfo: episode, isPlace = false }: RouteArgs<'/drama/detail'>) {
    super()
    const { dramaId } = episode
    const { signal } = this.page
    this.opened = episode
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
      (isWatched) => isWatched || void this.saveAll(),
      { signal },
    )
    reaction(
      () => this.reel.current?.phase === 'ended',
      (hasEnded) => {
        if (!hasEnded) return
        // After the last episode the film is paused, so that the sign for playing it again shows.
        if (this.episodes[this.currentIndex + 1]) this.turnTo(this.currentIndex + 1)
        else this.reel.current?.pause()
      },
      { signal },
    )
  }

  async onClose() {
    await this.saveAll()
    // The lists of dramas below this page show the user's place, so they have to load again.
    dramaChanges.tell()
  }

  /** All episodes. Until the drama's list is loaded, only the opened one. */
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

  /** Shows another episode. Beyond the first and the last one nothing happens. */
  turnTo(index: number) {
    if (index === this.currentIndex || !this.episodes[index]) return
    const { whereabouts } = this
    this.currentIndex = index
    this.reel.show(this.episodes, index)
    this.unsaved.push(() => {
      void this.keep(whereabouts)
      this.progress.watch(index)
    })
    void betweenFrames().then(() => this.save())
  }

  private save() {
    for (const save of this.unsaved.splice(0)) save()
  }

  override touchesOf(episode: Episode, surface: HTMLElement): Touch {
    const touches = super.touchesOf(episode, surface)
    return {
      ...touches,
      onDoubleTap: (place) => {
        // Near the page's bars a double tap isn't meant for the picture.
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

  /** Begins where the user left the drama, otherwise at the episode that was tapped. */
  private start() {
    const { episodes, opened } = this
    const { place } = this.progress
    const indexOf = (id: string | undefined) => episodes.findIndex((episode) => episode.id === id)
    // Only the server knows what the user has watched on another phone: a place that comes from it is newer than the
    // one kept here.
    const wanted = this.isPlace ? [opened.id, place?.videoId] : [place?.videoId, opened.id]
    const index = [...wanted.map(indexOf), opened.sort - 1].find((at) => episodes[at]) ?? 0
    this.currentIndex = index
    this.reel.show(episodes, index, {
      startMs: episodes[index]!.id === place?.videoId ? place.position : 0,
    })
  }

  /**
   * The user's present place; null while the episode hasn't begun to play, since saving that would overwrite the former
   * place.
   */
  private get whereabouts(): Whereabouts | null {
    const { current } = this.reel
    if (!this.list.value || !current?.hasBegun) return null
    // An episode that was watched to its end starts from the beginning next time.
    return { episode: this.episode, positionMs: current.phase === 'ended' ? 0 : current.positionMs }
  }

  private saveAll() {
    this.save()
    return this.keep(this.whereabouts)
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
