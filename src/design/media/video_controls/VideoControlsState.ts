import { computed, observable } from 'mobx'
import type { VideoPlayer } from '@/platform/player'

const SHOWN_MS = 3000
const TAP_SEEK_S = 10
const TAP_SEEK_WAIT_MS = 400
const FADE_MS = 200
const DOUBLE_TAP_MS = 250
/** The length of a swipe that would move through the whole video. */
const SWIPE_PX = 1000

type Side = 'backward' | 'forward'

/** What the controls over a video show, and how taps and swipes move in it. */
export class VideoControlsState {
  @observable accessor isShown = false
  /** How far the double taps on one side will move in the video. */
  @observable accessor tapSeek: { side: Side; seconds: number; isEnding: boolean } | null = null
  @observable accessor swipeSeconds: number | null = null
  private hide: ReturnType<typeof setTimeout> | undefined
  private seek: ReturnType<typeof setTimeout> | undefined
  private single: ReturnType<typeof setTimeout> | undefined
  private swipeFrom: number | null = null

  constructor(private readonly player: VideoPlayer) {}

  /** Where the video would be if the finger were lifted now. */
  @computed get previewMs() {
    const { positionMs, durationMs } = this.player
    return Math.min(durationMs, Math.max(0, positionMs + this.gestureSeconds * 1000))
  }

  @computed get isSeekingByGesture() {
    return this.tapSeek !== null || this.swipeSeconds !== null
  }

  private get gestureSeconds() {
    if (this.swipeSeconds !== null) return this.swipeSeconds
    if (!this.tapSeek || this.tapSeek.isEnding) return 0
    return this.tapSeek.side === 'forward' ? this.tapSeek.seconds : -this.tapSeek.seconds
  }

  toggle() {
    if (this.isShown) {
      clearTimeout(this.hide)
      this.isShown = false
    } else this.show()
  }

  show() {
    this.isShown = true
    this.hideLater()
  }

  /** While a finger holds the seek bar, the controls stay. */
  hold() {
    clearTimeout(this.hide)
  }

  hideLater() {
    clearTimeout(this.hide)
    this.hide = setTimeout(() => {
      this.isShown = false
    }, SHOWN_MS)
  }

  /** A tap at `part` of the width, 0 to 1. On the sides it may be the first of two. */
  tap(part: number, canSeek: boolean) {
    const side: Side | null = part < 1 / 3 ? 'backward' : part > 2 / 3 ? 'forward' : null
    if (!canSeek || !side) return this.toggle()
    if (this.tapSeek && !this.tapSeek.isEnding && this.tapSeek.side === side) {
      return this.seekByTaps(side, this.tapSeek.seconds + TAP_SEEK_S)
    }
    if (this.single) {
      clearTimeout(this.single)
      this.single = undefined
      return this.seekByTaps(side, TAP_SEEK_S)
    }
    this.single = setTimeout(() => {
      this.single = undefined
      this.toggle()
    }, DOUBLE_TAP_MS)
  }

  swipe(x: number) {
    this.swipeFrom ??= x
    const { durationMs, positionMs } = this.player
    const seconds = Math.round(((x - this.swipeFrom) * Math.floor(durationMs / 1000)) / SWIPE_PX)
    const to = Math.floor(positionMs / 1000) + seconds
    if (to >= 0 && to <= Math.floor(durationMs / 1000)) this.swipeSeconds = seconds
  }

  endSwipe() {
    if (this.swipeSeconds) this.player.seek(this.previewMs)
    this.swipeFrom = null
    this.swipeSeconds = null
  }

  close() {
    for (const timer of [this.hide, this.seek, this.single]) clearTimeout(timer)
  }

  private seekByTaps(side: Side, seconds: number) {
    clearTimeout(this.seek)
    this.tapSeek = { side, seconds, isEnding: false }
    this.seek = setTimeout(() => {
      this.player.seek(this.previewMs)
      this.tapSeek = { side, seconds, isEnding: true }
      this.seek = setTimeout(() => {
        this.tapSeek = null
      }, FADE_MS)
    }, TAP_SEEK_WAIT_MS)
  }
}
