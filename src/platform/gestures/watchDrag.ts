import { swallowTap } from './swallowTap'
import { Trail, type Way } from './Trail'

interface Drag {
  /** Asked once the finger has clearly moved: whether the movement is meant for this element. */
  takes: (way: Way, target: Element) => boolean
  /** Runs as the finger moves, with the way from the place where the drag began. */
  onMove: (way: Way) => void
  /**
   * Runs when the finger has left the screen. `speed` is in pixels a millisecond; `isMeant` is false if the browser
   * has taken the touch away.
   */
  onEnd: (way: Way, speed: Way, isMeant: boolean) => void
}

/** A finger never stands quite still. */
const SLACK_PX = 8

/**
 * Follows a finger, or a pressed mouse, that drags an element. No tap follows a drag. What the browser itself would do
 * with the movement, the element's `touch-action` keeps from it.
 */
export function watchDrag(element: HTMLElement, { takes, onMove, onEnd }: Drag): () => void {
  const life = new AbortController()
  const listen = (type: 'pointerdown' | 'pointermove' | 'pointerup' | 'pointercancel', act: typeof release) =>
    element.addEventListener(type, act, { signal: life.signal, passive: true })
  let start: (Way & { id: number; target: Element }) | null = null
  let isDragging = false
  let trail = new Trail()

  listen('pointerdown', ({ isPrimary, button, pointerId: id, clientX: x, clientY: y, target }) => {
    if (isPrimary && !button) start = { id, x, y, target: target as Element }
  })
  listen('pointermove', ({ pointerId, clientX, clientY, timeStamp: at }) => {
    if (pointerId !== start?.id) return
    const way = { x: clientX - start.x, y: clientY - start.y }
    if (!isDragging) {
      if (Math.max(Math.abs(way.x), Math.abs(way.y)) < SLACK_PX) return
      if (!takes(way, start.target)) {
        start = null
        return
      }
      isDragging = true
      element.setPointerCapture(pointerId)
      // The drag counts from here, so that the element doesn't jump.
      start = { ...start, x: clientX, y: clientY }
      trail = new Trail()
      return
    }
    trail.add(way, at)
    onMove(way)
  })
  const release = ({ type, pointerId, clientX, clientY, timeStamp }: PointerEvent) => {
    if (pointerId !== start?.id) return
    const way = { x: clientX - start.x, y: clientY - start.y }
    start = null
    if (!isDragging) return
    isDragging = false
    swallowTap()
    onEnd(way, trail.speed(timeStamp), type === 'pointerup')
  }
  listen('pointerup', release)
  listen('pointercancel', release)
  return () => life.abort()
}
