import { swallowTap } from '@/platform/gestures/swallowTap'
import { type Flight, flight } from '../flight'
import { isOnScreen } from '../isOnScreen'
import { Movable } from './Movable'
import type { ViewerLook } from './viewerLook'

interface Point {
  x: number
  y: number
}

/** What the viewer tells its owner. */
interface Host {
  readonly index: number
  readonly count: number
  onPage(index: number): void
  onTap(event: PointerEvent): void
  onLongPress(): void
  onLeave(): void
}

/**
 * What the fingers are doing. `page` turns the pages, `zoom` moves and enlarges the picture, `leave` drags the
 * whole away.
 */
type Mode = 'page' | 'zoom' | 'leave'

const SLOP_PX = 8
const LONG_PRESS_MS = 500
const DOUBLE_TAP_MS = 250
const DOUBLE_TAP_PX = 40
const DOUBLE_TAP_SCALE = 2
const PAGE_MS = 280
/** A drag that is longer than this closes the viewer. */
const LEAVE_PX = 100
/** A flick that is faster, in pixels a millisecond, counts whatever its way. */
const FLICK = 0.4
const REST_MS = 80
const FLIGHT_MS = 280

/** The viewer's movements, from the fingers straight to the elements: the view isn't drawn anew while they move. */
export class ViewerMotion {
  private readonly backdrop: HTMLElement
  private readonly stage: Movable
  private readonly track: Movable
  private readonly pictures = new WeakMap<Element, Movable>()
  private readonly fingers = new Map<number, Point>()
  private readonly life = new AbortController()
  private mode: Mode | null = null
  private start = { x: 0, y: 0, at: 0 }
  /** The fingers and the picture when the last finger came or went. */
  private anchor = { x: 0, y: 0, spread: 0, picture: { x: 0, y: 0, scale: 1 } }
  private trail: (Point & { at: number })[] = []
  private longPress: ReturnType<typeof setTimeout> | undefined
  private tap: { x: number; y: number; timer: ReturnType<typeof setTimeout> } | null = null
  private hero: HTMLElement | null = null

  constructor(
    private readonly root: HTMLElement,
    private readonly look: ViewerLook,
    private readonly host: Host,
  ) {
    const part = (name: string) => root.querySelector<HTMLElement>(`[data-part="${name}"]`)!
    this.backdrop = part('backdrop')
    this.stage = new Movable(part('stage'))
    this.track = new Movable(part('track'))
    this.rest()
    const on = (name: string, act: (event: PointerEvent) => void) =>
      root.addEventListener(name, act as EventListener, { signal: this.life.signal })
    on('pointerdown', (event) => this.down(event))
    on('pointermove', (event) => this.move(event))
    on('pointerup', (event) => this.up(event))
    on('pointercancel', (event) => this.up(event, true))
    // A long press has a meaning of its own here.
    on('contextmenu', (event) => event.preventDefault())
    addEventListener('resize', () => this.rest(), { signal: this.life.signal })
  }

  dispose() {
    this.life.abort()
    clearTimeout(this.longPress)
    clearTimeout(this.tap?.timer)
    this.hideHero(undefined)
  }

  /** The picture grows out of the view it was tapped in, or just appears. */
  flyIn(heroTag: string | undefined) {
    this.backdrop.animate([{ opacity: 0 }, {}], FLIGHT_MS)
    const { frame } = this
    const hero = this.hideHero(this.mayFly ? heroTag : undefined)
    if (hero && frame) this.fly(flight(hero.getBoundingClientRect(), frame.getBoundingClientRect()), frame)
    else this.stage.element.animate([{ opacity: 0 }, {}], FLIGHT_MS)
  }

  /** The picture goes back to where it came from, from wherever the fingers left it. */
  flyOut(heroTag: string | undefined) {
    this.fade(0, FLIGHT_MS)
    const { frame } = this
    const hero = this.hideHero(this.mayFly ? heroTag : undefined)
    if (!hero || !frame) {
      this.stage.element.animate([{}, { opacity: 0 }], { duration: FLIGHT_MS, fill: 'forwards' })
      return
    }
    const from = frame.getBoundingClientRect()
    this.stage.set(0, 0)
    this.pictureIn(frame).set(0, 0)
    const back = flight(hero.getBoundingClientRect(), frame.getBoundingClientRect(), from)
    this.fly(back, frame, 'reverse')
  }

  /** While its picture is in the viewer, the small view it came from stays empty. */
  hideHero(heroTag: string | undefined): HTMLElement | null {
    this.hero?.style.removeProperty('visibility')
    const named = heroTag && document.querySelector<HTMLElement>(`[data-hero="${CSS.escape(heroTag)}"]`)
    this.hero = named && isOnScreen(named) ? named : null
    if (this.hero) this.hero.style.visibility = 'hidden'
    return this.hero
  }

  /** Puts every page back to its place. */
  rest() {
    this.stage.set(0, 0)
    this.track.set(-this.host.index * this.pageWidth, 0)
  }

  private fly({ frame, picture }: Flight, element: HTMLElement, direction: PlaybackDirection = 'normal') {
    const timing = { duration: FLIGHT_MS, direction, easing: 'ease-out', fill: 'forwards' as const }
    const whole = element.animate(frame, timing)
    const flying = [whole, ...Array.from(element.children, (part) => part.animate(picture, timing))]
    if (direction === 'reverse') return
    whole.onfinish = () => {
      for (const animation of flying) animation.cancel()
    }
  }

  /** A video's page just appears, and so does everything for who asks the phone for less motion. */
  private get mayFly() {
    return this.frame !== null && !matchMedia('(prefers-reduced-motion: reduce)').matches
  }

  private get pageWidth() {
    return this.root.clientWidth + this.look.gap
  }

  /** The picture in view; none on a video's page. */
  private get frame(): HTMLElement | null {
    return this.root.querySelector<HTMLElement>(`[data-page="${this.host.index}"] [data-part="frame"]`)
  }

  private pictureIn(frame: HTMLElement): Movable {
    const known = this.pictures.get(frame) ?? new Movable(frame)
    this.pictures.set(frame, known)
    return known
  }

  private get picture(): Movable | null {
    return this.frame && this.pictureIn(this.frame)
  }

  private down(event: PointerEvent) {
    if ((event.target as Element).closest('[data-own-gesture]')) return
    if (event.button === 2) return this.pressed()
    this.fingers.set(event.pointerId, { x: event.clientX, y: event.clientY })
    this.picture?.catch()
    this.setAnchor()
    if (this.fingers.size > 1) {
      clearTimeout(this.longPress)
      if (this.mode === 'leave' || !this.picture) return
      // Two fingers mean the picture, also while the pages are still on their way.
      if (this.mode === 'page') this.track.glideTo(-this.host.index * this.pageWidth, 0, 1, PAGE_MS)
      this.mode = 'zoom'
      return
    }
    this.start = { x: event.clientX, y: event.clientY, at: event.timeStamp }
    this.trail = []
    // A finger that stops the pages on their way goes on turning them.
    this.mode = this.track.isMoving ? 'page' : this.stage.isMoving ? 'leave' : null
    this.track.catch()
    this.stage.catch()
    if (!this.mode) this.longPress = setTimeout(() => this.pressed(), LONG_PRESS_MS)
  }

  private pressed() {
    this.fingers.clear()
    swallowTap()
    this.host.onLongPress()
  }

  private move(event: PointerEvent) {
    const finger = this.fingers.get(event.pointerId)
    if (!finger) return
    const by = { x: event.clientX - finger.x, y: event.clientY - finger.y }
    this.fingers.set(event.pointerId, { x: event.clientX, y: event.clientY })
    this.trail.push({ x: event.clientX, y: event.clientY, at: event.timeStamp })
    if (this.trail.length > 6) this.trail.shift()
    if (!this.mode && !this.choose(event)) return

    if (this.mode === 'zoom') this.zoom()
    else if (this.mode === 'page') this.track.set(this.track.x + this.resisted(by.x), 0)
    else this.drag(this.stage.x + (this.look.drag === 'both' ? by.x : 0), this.stage.y + by.y)
  }

  /** What the first steps of a finger mean. */
  private choose({ clientX, clientY, pointerId }: PointerEvent): boolean {
    const x = clientX - this.start.x
    const y = clientY - this.start.y
    if (Math.hypot(x, y) < SLOP_PX) return false
    clearTimeout(this.longPress)
    this.root.setPointerCapture(pointerId)
    const { picture } = this
    const isSideways = Math.abs(x) > Math.abs(y)
    if (picture && picture.scale > 1.01) {
      const { x: most } = this.bounds(picture.scale)
      this.mode =
        isSideways && Math.abs(picture.x + Math.sign(x)) > most && this.host.count > 1 ? 'page' : 'zoom'
    } else {
      this.mode = isSideways && this.host.count > 1 ? 'page' : 'leave'
    }
    this.setAnchor()
    return true
  }

  private up(event: PointerEvent, isCancelled = false) {
    if (!this.fingers.delete(event.pointerId)) return
    clearTimeout(this.longPress)
    if (this.fingers.size) return this.setAnchor()
    const { mode } = this
    this.mode = null
    // A finger that rested before it was lifted has thrown nothing.
    if (event.timeStamp - (this.trail.at(-1)?.at ?? 0) > REST_MS) this.trail = []
    if (mode === 'page') this.turn()
    else if (mode === 'zoom') this.settle()
    else if (mode === 'leave') this.leaveOrReturn()
    else if (!isCancelled) this.tapped(event)
  }

  private setAnchor() {
    const { x = 0, y = 0, scale = 1 } = this.picture ?? {}
    this.anchor = { ...this.centre, spread: this.spread, picture: { x, y, scale } }
  }

  private get centre(): Point {
    const all = [...this.fingers.values()]
    const mean = (axis: 'x' | 'y') => all.reduce((sum, finger) => sum + finger[axis], 0) / all.length
    return { x: mean('x'), y: mean('y') }
  }

  private get spread() {
    const [one, other] = this.fingers.values()
    return one && other ? Math.hypot(one.x - other.x, one.y - other.y) : 0
  }

  private zoom() {
    const { anchor, picture } = this
    if (!picture) return
    picture.element.style.willChange = 'transform'
    const { softMin } = this.look.zoom
    const softMax = Math.max(this.look.zoom.softMax, this.fullWidth)
    const wanted = anchor.spread ? (anchor.picture.scale * this.spread) / anchor.spread : anchor.picture.scale
    const scale = Math.min(softMax, Math.max(softMin, wanted))
    const { x, y } = this.placeFor(scale, anchor, anchor.picture, this.centre)
    if (anchor.spread) return picture.set(x, y, scale)
    // One finger moves an enlarged picture up to its edges.
    const most = this.bounds(scale)
    picture.set(clamp(x, most.x), clamp(y, most.y), scale)
  }

  /** Where the picture must stand so that what lay under `from` lies under `to`. */
  private placeFor(
    scale: number,
    from: Point,
    { x, y, scale: old }: Point & { scale: number },
    to = from,
  ): Point {
    const { left, top, width, height } = this.root.getBoundingClientRect()
    const middle = { x: left + width / 2, y: top + height / 2 }
    return {
      x: to.x - middle.x - ((from.x - middle.x - x) / old) * scale,
      y: to.y - middle.y - ((from.y - middle.y - y) / old) * scale,
    }
  }

  /** The scale at which a high picture is as wide as the page: a long screenshot can't be read before. */
  private get fullWidth() {
    return this.frame ? this.root.clientWidth / Number.parseFloat(getComputedStyle(this.frame).width) : 1
  }

  /** How far the picture may be moved from the middle. */
  private bounds(scale: number): Point {
    const { offsetWidth = 0, offsetHeight = 0 } = this.frame ?? {}
    return {
      x: Math.max(0, (offsetWidth * scale - this.root.clientWidth) / 2),
      y: Math.max(0, (offsetHeight * scale - this.root.clientHeight) / 2),
    }
  }

  /** The picture comes to rest within its bounds, carried on a little by its speed. */
  private settle() {
    const { picture } = this
    if (!picture) return
    // At rest it is drawn anew, sharp at its size.
    picture.element.style.willChange = ''
    const { min } = this.look.zoom
    const max = Math.max(this.look.zoom.max, this.fullWidth)
    const scale = Math.min(max, Math.max(min, picture.scale))
    const place = scale === picture.scale ? picture : this.placeFor(scale, this.anchor, picture)
    const most = this.bounds(scale)
    const speed = this.speed
    const x = clamp(place.x + speed.x * 180, most.x)
    const y = clamp(place.y + speed.y * 180, most.y)
    if (x !== picture.x || y !== picture.y || scale !== picture.scale) picture.glideTo(x, y, scale, 350)
  }

  /** Pixels a millisecond at the end of the movement. */
  private get speed(): Point {
    const [first, last] = [this.trail[0], this.trail.at(-1)]
    const ms = first && last && last.at - first.at
    return ms ? { x: (last.x - first.x) / ms, y: (last.y - first.y) / ms } : { x: 0, y: 0 }
  }

  /** Beyond the first and the last page the track follows unwillingly. */
  private resisted(by: number) {
    const next = this.track.x + by
    return next > 0 || next < -(this.host.count - 1) * this.pageWidth ? by * 0.35 : by
  }

  private async turn() {
    const { index, count } = this.host
    const way = -this.track.x / this.pageWidth - index
    const { x: speed } = this.speed
    const steps = Math.abs(speed) > FLICK ? (speed * way < 0 ? Math.sign(way) : 0) : Math.round(way)
    const next = Math.min(count - 1, Math.max(0, index + steps))
    const arrived = this.track.glideTo(-next * this.pageWidth, 0, 1, PAGE_MS)
    if (next === index) return
    const left = this.picture
    this.host.onPage(next)
    if (await arrived) left?.set(0, 0)
  }

  private drag(x: number, y: number) {
    const { clientWidth, clientHeight } = this.root
    const way = Math.hypot(x, y)
    const diagonal = Math.hypot(clientWidth, clientHeight)
    this.stage.set(x, y, Math.max(0.8, 1 - way / diagonal))
    this.backdrop.style.opacity = String(this.look.backdrop(x, y, clientWidth, clientHeight))
  }

  private leaveOrReturn() {
    const { y } = this.stage
    if (Math.abs(y) > LEAVE_PX || (Math.abs(this.speed.y) > FLICK && this.speed.y * y > 0))
      return this.host.onLeave()
    this.stage.glideTo(0, 0, 1, this.look.returnMs)
    this.fade(1, this.look.returnMs)
  }

  private fade(opacity: number, duration: number) {
    const from = getComputedStyle(this.backdrop).opacity
    this.backdrop.style.opacity = String(opacity)
    this.backdrop.animate([{ opacity: from }, { opacity }], duration)
  }

  private tapped(event: PointerEvent) {
    const { clientX: x, clientY: y } = event
    const { tap, picture } = this
    clearTimeout(tap?.timer)
    this.tap = null
    if (tap && picture && Math.hypot(x - tap.x, y - tap.y) < DOUBLE_TAP_PX)
      return this.doubleTapped({ x, y }, picture)
    const timer = setTimeout(
      () => {
        this.tap = null
        this.host.onTap(event)
      },
      picture ? DOUBLE_TAP_MS : 0,
    )
    this.tap = { x, y, timer }
  }

  private doubleTapped(at: Point, picture: Movable) {
    const scale = picture.scale === 1 ? Math.max(DOUBLE_TAP_SCALE, this.fullWidth) : 1
    const place = this.placeFor(scale, at, picture)
    const most = this.bounds(scale)
    picture.glideTo(clamp(place.x, most.x), clamp(place.y, most.y), scale, 150)
  }
}

const clamp = (value: number, most: number) => Math.min(most, Math.max(-most, value))
