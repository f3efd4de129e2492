import { observable, observableRef, reaction, when } from 'mobx'
import { betweenFrames } from '../time/betweenFrames'
import { FilmPlayer } from './FilmPlayer'

interface Film {
  id: string
  videoUrl: string
  coverUrl: string
}

/** If the user comes back within so many ms, the loaded films are still there. */
const EMPTY_AFTER_MS = 500
/** So many covers on either side are fetched, so that one stands there however fast the pages fly by. */
const COVERS = 3

/**
 * Films that lie one after another, as in a feed: the one in view plays, the next and the one before stand ready at
 * their beginning. Three players serve them all in turn: phones can decode few films at a time.
 */
export class FilmReel {
  /** The players of the film in view and of its neighbours, by the films' ids. */
  private readonly players = observable.map<string, FilmPlayer>()
  @observable accessor speed = 1
  @observableRef private accessor films: Film[] = []
  @observable private accessor index = -1
  private readonly spare: FilmPlayer[] = []
  private readonly covers = new Set<string>()
  private endWait = () => {}
  private isOver = false
  /** The place at which the film in view goes on when the user looks at it again. */
  private leftAtMs = 0

  /** While nobody watches, nothing plays and nothing loads. Afterwards the film in view is paused where it was. */
  constructor(
    private readonly isWatched: () => boolean,
    signal: AbortSignal,
  ) {
    let emptying: ReturnType<typeof setTimeout>
    const rest = () => {
      this.current?.pause()
      this.endWait()
      clearTimeout(emptying)
      emptying = setTimeout(() => this.empty(), EMPTY_AFTER_MS)
    }
    reaction(
      isWatched,
      (isSeen) => {
        if (!isSeen) return rest()
        clearTimeout(emptying)
        if (this.current) this.prepareNeighbours()
        else if (this.films.length)
          this.show(this.films, this.index, { startMs: this.leftAtMs, isPaused: true })
      },
      { signal },
    )
    signal.addEventListener('abort', () => {
      rest()
      this.isOver = true
    })
  }

  get current() {
    return this.playerOf(this.films[this.index]?.id)
  }

  playerOf(id: string | undefined): FilmPlayer | undefined {
    return this.players.get(id ?? '')
  }

  /** Loads a film that will probably be the one to show. */
  prepare(film: Film) {
    if (!this.playerOf(film.id)) this.open(film)
  }

  /** Plays the film at `index`, from its beginning if nothing else is said; if nobody watches, it waits there. */
  show(films: Film[], index: number, { startMs = 0, isPaused = false } = {}) {
    const film = films[index]!
    const former = this.current
    this.films = films
    this.index = index
    if (!this.isWatched()) {
      this.leftAtMs = startMs
      return
    }
    // Whoever flicks faster than films are prepared still needs no fourth player.
    if (!this.playerOf(film.id)) this.free()
    const player = this.playerOf(film.id) ?? this.open(film)
    if (former !== player) former?.pause()
    player.setSpeed(this.speed)
    // A film that was seen before is still at the place where the user has left it.
    if (player.positionMs !== startMs) player.seek(startMs)
    if (!isPaused) void player.play()
    this.endWait()
    void this.inSteps([() => this.free(), () => this.prepareNeighbours(), () => this.fetchCovers()])
  }

  /** The pages may still move, so each step gets its time between two frames. Another film in view ends it. */
  private async inSteps(steps: (() => void)[]) {
    const { films, index } = this
    for (const step of steps) {
      await betweenFrames()
      if (this.films !== films || this.index !== index || !this.isWatched()) return
      step()
    }
  }

  private fetchCovers() {
    for (const { coverUrl } of this.films.slice(Math.max(0, this.index - COVERS), this.index + COVERS + 1)) {
      if (!coverUrl || this.covers.has(coverUrl)) continue
      this.covers.add(coverUrl)
      new Image().src = coverUrl
    }
  }

  setSpeed(speed: number) {
    this.speed = speed
    this.current?.setSpeed(speed)
  }

  /** Loads the neighbours of the film in view, once that film has loaded enough. */
  private prepareNeighbours() {
    this.endWait()
    const { current } = this
    this.endWait = when(
      () => !current || current.hasAmple || current.phase === 'failed',
      () => void this.inSteps(this.neighbours.map((film) => () => this.prepare(film))),
    )
  }

  /** The films beside the one in view, the next one first. */
  private get neighbours(): Film[] {
    return [this.films[this.index + 1], this.films[this.index - 1]].filter((film) => film !== undefined)
  }

  private open(film: Film): FilmPlayer {
    const player = this.spare.pop() ?? new FilmPlayer()
    player.load(film.videoUrl)
    this.players.set(film.id, player)
    return player
  }

  private empty() {
    this.leftAtMs = this.current?.positionMs ?? this.leftAtMs
    this.free([])
    if (this.isOver) for (const player of this.spare.splice(0)) player.dispose()
  }

  /** Takes back the players of all other films, with the memory that they hold. */
  private free(near = [this.films[this.index]!, ...this.neighbours]) {
    for (const [id, player] of this.players) {
      if (near.some((film) => film.id === id)) continue
      player.stop()
      this.players.delete(id)
      this.spare.push(player)
    }
  }
}
