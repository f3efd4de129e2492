import { swallowTap } from './swallowTap'

/** In real pixels. */
export interface Way {
  x: number
  y: number
}

interface Drag {
  /** Asked once the finger has clearly moved: whether the movement is meant for this element. */
  takes: (way: Way, target: Element) => boolean
  /** How far it has come since. */
  onMove: (way: Way) => void
  /** It has left the screen, so fast in pixels a millisecond; `isMeant` is false where the browser took the touch away. */
  onEnd: (way: Way, speed: Way, isMeant: boolean) => void
}

/** A finger never stands quite still. */
const SLACK_PX = 8
/** The speed is that of so long a time. */
const TRAIL_MS = 80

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
  let trail: (Way & { at: number })[] = []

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
      // It begins where it was recognised, without a jump.
      start = { ...start, x: clientX, y: clientY }
      trail = []
      return
    }
    trail = [...trail.filter((step) => at - step.at < TRAIL_MS), { ...way, at }]
    onMove(way)
  })
  const release = ({ type, pointerId, clientX, clientY, timeStamp }: PointerEvent) => {
    if (pointerId !== start?.id) return
    const way = { x: clientX - start.x, y: clientY - start.y }
    start = null
    if (!isDragging) return
    isDragging = false
    swallowTap()
    onEnd(way, speedOf(trail, timeStamp), type === 'pointerup')
  }
  listen('pointerup', release)
  listen('pointercancel', release)
  return () => life.abort()
}

function speedOf(trail: (Way & { at: number })[], end: number): Way {
  const [first, last] = [trail[0], trail.at(-1)]
  // A finger that rested before it was lifted has thrown nothing.
  if (!first || !last || end - last.at > TRAIL_MS || last.at === first.at) return { x: 0, y: 0 }
  const ms = last.at - first.at
  return { x: (last.x - first.x) / ms, y: (last.y - first.y) / ms }
}
