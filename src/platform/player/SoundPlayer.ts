import { observable, when } from 'mobx'
import { localFiles } from '../files'
import { playable } from './playable'

/** `ready` is paused or playing; `ended` starts over when it plays again. */
type PlayerPhase = 'empty' | 'loading' | 'ready' | 'ended' | 'failed'

/** No short sound lasts longer, unless the browser doesn't play it at all. */
const BRIEF_MS = 5000

/** All players that haven't been disposed of yet. */
const players = new Set<SoundPlayer>()

/** Plays one sound from an address or a file. Whoever makes a player disposes of it. */
export class SoundPlayer {
  /** Pauses every sound and film in the application, until the person plays it again. */
  static pauseAll() {
    for (const player of players) if (!player.element.paused) player.pause()
  }

  @observable accessor phase: PlayerPhase = 'empty'
  @observable accessor isPlaying = false
  /** True while the player waits for more of the file. */
  @observable accessor isBuffering = false
  @observable accessor positionMs = 0
  /** The length; 0 until it is known. */
  @observable accessor durationMs = 0
  /** The place up to which the file is loaded. */
  @observable accessor bufferedMs = 0
  @observable accessor speed = 1
  private readonly life = new AbortController()

  constructor(readonly element: HTMLMediaElement = playable('audio')) {
    players.add(this)
    element.preload = 'auto'
    const on = (names: string, act: () => void) => {
      for (const name of names.split(' ')) element.addEventListener(name, act, { signal: this.life.signal })
    }
    on('loadedmetadata durationchange', () => {
      this.durationMs = Number.isFinite(element.duration) ? Math.round(element.duration * 1000) : 0
    })
    on('timeupdate seeking seeked', () => {
      this.positionMs = Math.round(element.currentTime * 1000)
    })
    on('progress suspend timeupdate', () => {
      const { buffered, currentTime } = element
      for (let at = 0; at < buffered.length; at++) {
        if (buffered.start(at) <= currentTime + 0.5 && currentTime <= buffered.end(at))
          this.bufferedMs = Math.round(buffered.end(at) * 1000)
      }
    })
    on('loadeddata canplay', () => {
      this.isBuffering = false
      if (this.phase === 'loading') this.phase = 'ready'
    })
    on('waiting', () => {
      this.isBuffering = true
    })
    on('playing', () => {
      this.isBuffering = false
      this.isPlaying = true
      this.phase = 'ready'
    })
    on('pause', () => {
      this.isPlaying = false
    })
    on('ended', () => {
      this.isPlaying = false
      this.phase = 'ended'
    })
    on('error', () => {
      if (!element.getAttribute('src')) return
      console.warn('Playing:', element.error?.message)
      this.isPlaying = false
      this.fail()
    })
  }

  protected fail() {
    this.isBuffering = false
    this.phase = 'failed'
  }

  /** Fetches the start without playing. */
  load(source: string | File) {
    this.phase = 'loading'
    this.isBuffering = true
    this.positionMs = 0
    this.durationMs = 0
    this.bufferedMs = 0
    this.element.src = typeof source === 'string' ? source : localFiles.pathOf(source)
    this.element.playbackRate = this.speed
  }

  /** Loads and plays. */
  open(source: string | File) {
    this.load(source)
    return this.play()
  }

  /** Plays a short sound over the user's music, which an iPhone would stop for any other one. */
  async openBriefly(source: string | File) {
    const { audioSession } = navigator as { audioSession?: { type: string } }
    const isAlone = [...players].every(({ isPlaying }) => !isPlaying)
    if (audioSession && isAlone) audioSession.type = 'transient'
    void this.open(source)
    const isOver = () => this.phase === 'ended' || this.phase === 'failed'
    await when(isOver, { signal: this.life.signal, timeout: BRIEF_MS }).catch(() => {})
    if (audioSession) audioSession.type = 'auto'
  }

  /** Plays the first of these that works: a file on this device may be gone. */
  async openFirst(sources: (string | File | null | undefined)[]) {
    for (const source of sources) {
      if (!source) continue
      this.open(source)
      await when(() => this.phase !== 'loading')
      if (this.phase !== 'failed') return
    }
  }

  async play() {
    if (this.phase === 'empty') return
    if (this.phase === 'failed') this.element.load()
    // The browser refuses to play before the first tap on a page, and `play` fails too if the sound is paused
    // meanwhile. The sound is paused then.
    await this.element.play().catch(() => {})
  }

  pause() {
    this.element.pause()
  }

  toggle() {
    if (this.isPlaying) this.pause()
    else this.play()
  }

  /** Moves within the bounds of the recording. */
  seek(positionMs: number) {
    const to = Math.max(0, this.durationMs ? Math.min(positionMs, this.durationMs) : positionMs)
    this.positionMs = to
    this.element.currentTime = to / 1000
    if (this.phase === 'ended') this.phase = 'ready'
  }

  setSpeed(speed: number) {
    if (speed <= 0) return
    this.speed = speed
    this.element.playbackRate = speed
  }

  /** Ends playing and frees what was loaded; another source can be opened. */
  stop() {
    this.element.pause()
    this.element.removeAttribute('src')
    this.element.load()
    this.phase = 'empty'
    this.isPlaying = false
    this.isBuffering = false
  }

  dispose() {
    players.delete(this)
    this.stop()
    this.life.abort()
  }
}
