import type { Episode } from '@/api/records/drama/Episode'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { nav, OpenPage } from '@/platform/navigation'
import { FilmReel } from '@/platform/player'
import { find } from '@/platform/registry'
import { shareDrama } from '../share/shareDrama'
import { EpisodeMarks } from './EpisodeMarks'
import { isAtEdge } from './isAtEdge'
import { SpeedPanel } from './SpeedPanel'
import { SpeedPress } from './SpeedPress'
import { Stars } from './Stars'
import type { Touch } from './watchTouch'

/** The common part of the pages on which the user flicks from episode to episode. `EpisodeFrame` draws one episode. */
export abstract class EpisodePlayer {
  readonly stars = new Stars()
  readonly reel: FilmReel
  readonly speedPress: SpeedPress
  protected readonly page = find(OpenPage)
  /** The part of the width, on either side, where a long press plays the film faster. */
  protected abstract readonly edge: number

  constructor() {
    this.reel = new FilmReel(() => this.isWatched, this.page.signal)
    this.speedPress = new SpeedPress(this.reel)
  }

  /** Looked up each time, because another user may have signed in. */
  get marks() {
    return find(EpisodeMarks)
  }

  /** The gestures on the picture of an episode. */
  touchesOf(episode: Episode, _surface: HTMLElement): Touch {
    return {
      // The user may have left within the time in which a second tap could have followed.
      onTap: () => this.isWatched && this.togglePlay(),
      onDoubleTap: (place) => {
        this.stars.show(place)
        void this.marks.toggle(episode, 'liked')
      },
      onPress: ({ x }) => {
        if (isAtEdge(x, this.edge)) this.speedPress.start()
        else void SpeedPanel.show(this.reel)
      },
      onSlide: (distance) => this.speedPress.slide(distance),
      onRelease: () => this.speedPress.end(),
    }
  }

  share(episode: Episode) {
    this.reel.current?.pause()
    void shareDrama(episode)
  }

  protected togglePlay() {
    this.reel.current?.toggle()
  }

  protected get isWatched() {
    return lifecycle.isInFront && nav.topPage === this.page && !nav.isCovered
  }
}
