/** A browser's video element without a screen. Its film is loaded at once, and its place changes only by `to`. */
export class FakeVideo extends EventTarget {
  /**
   * Shared by all instances and never emptied in this class, so `loaded` and `playing` look at
   * each video made since a caller last reset it.
   */
  static made: FakeVideo[] = []
  paused = true
  ended = false
  playbackRate = 1
  readonly duration = 32
  private address = ''
  private time = 0

  constructor() {
    super()
    FakeVideo.made.push(this)
  }

  /** The addresses of the films that are loaded. */
  static get loaded() {
    return FakeVideo.made.map(({ src }) => src).filter(Boolean)
  }

  static get playing() {
    return FakeVideo.made.find(({ paused }) => !paused)
  }

  get src() {
    return this.address
  }

  set src(address: string) {
    this.address = address
    this.paused = true
    this.ended = false
    this.time = 0
    // The events wait for a microtask, so listeners that are added right after the address is set
    // still hear them.
    queueMicrotask(() => this.tell('loadedmetadata', 'progress', 'loadeddata'))
  }

  get currentTime() {
    return this.time
  }

  set currentTime(seconds: number) {
    this.to(seconds)
  }

  get buffered() {
    return { length: 1, start: () => 0, end: () => this.duration }
  }

  /**
   * The film ends at 32 seconds: `to(31)` tells only `timeupdate`, `to(32)` also `pause` and
   * `ended`. Both flags change before these two events, so their listeners read the final state.
   */
  to(seconds: number) {
    this.time = seconds
    this.tell('timeupdate')
    if (seconds < this.duration) return
    this.paused = true
    this.ended = true
    this.tell('pause', 'ended')
  }

  async play() {
    this.paused = false
    this.ended = false
    this.tell('playing')
  }

  pause() {
    // Pausing a video that already stands still tells nothing, as in a browser.
    if (this.paused) return
    this.paused = true
    queueMicrotask(() => this.tell('pause'))
  }

  getAttribute() {
    return this.address
  }

  removeAttribute() {
    this.address = ''
  }

  load() {}

  private tell(...names: string[]) {
    for (const name of names) this.dispatchEvent(new Event(name))
  }
}
