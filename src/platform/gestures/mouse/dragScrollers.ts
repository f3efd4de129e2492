import { swallowTap } from '../swallowTap'
import { Trail } from '../Trail'
import { type Scroller, scrollerForDrag } from './Scroller'

const SLACK_PX = 8
/** How many ms a page goes on moving after it was let go. */
const CARRY_MS = 300

interface Drag {
  scroller: Scroller
  start: number
}

/** What scrolls under a finger follows a pressed mouse. Whatever it moves, a drag is never a click. */
export function dragScrollers() {
  /** Ends the movement of the last drag, if it is still going on. */
  let settle = () => {}

  const take = (scroller: Scroller): Drag => {
    settle()
    scroller.element.style.scrollSnapType = 'none'
    return { scroller, start: scroller.place }
  }

  const press = (down: PointerEvent) => {
    const from = down.target as Element
    if (down.pointerType !== 'mouse' || down.button !== 0 || hasOwnUseForDrags(from)) return
    const held = new AbortController()
    let isDrag = false
    let drag: Drag | null = null
    const trail = new Trail()

    const move = (event: PointerEvent) => {
      // The button was released where the page couldn't notice it, for example over the browser's own menu.
      if (!event.buttons) return release(event)
      const x = event.clientX - down.clientX
      const y = event.clientY - down.clientY
      if (!isDrag) {
        if (Math.hypot(x, y) < SLACK_PX) return
        isDrag = true
        const isSideways = Math.abs(x) > Math.abs(y)
        const scroller = scrollerForDrag(from, isSideways ? 'x' : 'y', isSideways ? x : y)
        if (scroller) {
          drag = take(scroller)
          // Other listeners get a `pointercancel`, as they do when a finger begins to scroll.
          const { pointerId, pointerType, isPrimary } = down
          from.dispatchEvent(
            new PointerEvent('pointercancel', { pointerId, pointerType, isPrimary, bubbles: true }),
          )
        }
      }
      if (!drag) return
      const { scroller, start } = drag
      scroller.place = start - (scroller.axis === 'x' ? x : y)
      trail.add({ x, y }, event.timeStamp)
    }

    const release = ({ timeStamp }: PointerEvent) => {
      held.abort()
      if (isDrag) swallowTap()
      if (drag) settle = glide(drag, -trail.speed(timeStamp)[drag.scroller.axis] * CARRY_MS)
    }

    addEventListener('pointermove', move, { capture: true, signal: held.signal })
    addEventListener('pointerup', release, { capture: true, signal: held.signal })
    // As under a finger, nothing comes to rest before it is let go.
    addEventListener('scrollend', (event) => event.stopPropagation(), { capture: true, signal: held.signal })
  }

  addEventListener('pointerdown', press, { capture: true })
}

/** Goes on with the speed of the drag; pages come to rest, one further at most. Answers how to end it. */
function glide({ scroller, start }: Drag, carry: number): () => void {
  const { element, size, place } = scroller
  const isThere = () => Math.abs(scroller.place - rest) < 1
  const arrive = () => isThere() && settle()
  const settle = () => {
    element.removeEventListener('scrollend', arrive)
    element.style.removeProperty('scroll-snap-type')
  }
  settle()
  if (!scroller.snaps) {
    scroller.moveTo(place + carry, 'smooth')
    return settle
  }
  // The browser says where it would come to rest, by going there unseen.
  scroller.place = Math.min(start + size, Math.max(start - size, place + carry))
  const rest = scroller.place
  element.style.scrollSnapType = 'none'
  scroller.place = place
  element.addEventListener('scrollend', arrive)
  scroller.moveTo(rest, 'smooth')
  // Nothing moves any more: the browser wouldn't say that it has come to rest.
  if (isThere()) element.dispatchEvent(new Event('scrollend'))
  return settle
}

/** Whether an element uses drags itself: text that can be selected, fields and sliders. */
const hasOwnUseForDrags = (element: Element) =>
  element.closest('input, textarea, select, [contenteditable]') !== null ||
  getComputedStyle(element).userSelect === 'text'
