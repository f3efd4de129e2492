import { computed, observable } from 'mobx'
import { VideoPlayer } from './VideoPlayer'

const RETRY_MS = 2000
/** If so many ms are loaded ahead of the present place, other films may use the network. */
const AMPLE_MS = 6000

/**
 * Plays a film from the network, and goes on by itself from where it stood after the network was gone. Only what can't
 * be played at all has `failed`.
 */
export class FilmPlayer extends VideoPlayer {
  /** True if the user has paused the film. A film that is loading, or that has come to its end, isn't paused. */
  @observable accessor isPaused = true
  /** True once the film has moved since it was loaded. */
  @observable accessor hasBegun = false
  private url = ''
  private retry?: ReturnType<typeof setTimeout>
  /** The place at which the film failed last, although the server has it. */
  private refusedAtMs: number | null = null

  constructor() {
    super()
    const { element } = this
    element.addEventListener('pause', () => this.look())
    element.addEventListener('playing', () => {
      this.isPaused = false
      this.hasBegun = true
    })
  }

  /** Whether the film's own picture shows, also while it waits where the user has left it: its cover can disappear. */
  @computed get isShown() {
    return this.hasBegun || (this.hasFrame && this.positionMs > 0)
  }

  @computed get hasFailed() {
    return this.phase === 'failed'
  }

  /** True if enough is loaded ahead, so that another film may load. */
  get hasAmple() {
    const { bufferedMs, positionMs, durationMs } = this
    return durationMs > 0 && (bufferedMs - positionMs > AMPLE_MS || bufferedMs > durationMs - 500)
  }

  override load(url: string) {
    this.forget()
    this.url = url
    if (url) super.load(url)
    else super.fail()
  }

  override async play() {
    if (this.phase === 'failed') this.load(this.url)
    this.isPaused = false
    await super.play()
    this.look()
  }

  /**
   * The system may pause the film too, and a browser may refuse to play it. A film whose server can't be reached goes
   * on when it can.
   */
  private look() {
    const { error, paused, ended } = this.element
    if (!error) this.isPaused = paused && !ended
  }

  override pause() {
    this.isPaused = true
    super.pause()
  }

  override toggle() {
    if (this.isPaused || this.phase === 'ended' || this.phase === 'failed') void this.play()
    else this.pause()
  }

  override stop() {
    this.forget()
    this.url = ''
    super.stop()
  }

  private forget() {
    clearTimeout(this.retry)
    this.refusedAtMs = null
    this.isPaused = true
    this.hasBegun = false
  }

  protected override fail() {
    this.phase = 'loading'
    this.isBuffering = true
    void this.recover()
  }

  /** The browser doesn't say whether the network is gone or the film is no good: the server's answer does. */
  private async recover() {
    const { url, positionMs, refusedAtMs } = this
    const isReached = await fetch(url, { method: 'HEAD', mode: 'no-cors' }).then(
      () => true,
      () => false,
    )
    if (url !== this.url || this.phase !== 'loading') return
    if (!isReached) this.retry = setTimeout(() => void this.recover(), RETRY_MS)
    else if (refusedAtMs !== null && Math.abs(positionMs - refusedAtMs) < 1000) super.fail()
    else this.reopen()
  }

  private reopen() {
    const { positionMs, isPaused } = this
    this.load(this.url)
    this.refusedAtMs = positionMs
    this.seek(positionMs)
    if (!isPaused) void this.play()
  }
}
