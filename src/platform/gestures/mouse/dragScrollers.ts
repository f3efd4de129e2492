import { swallowTap } from '../swallowTap'
import { type Scroller, scrollerForDrag } from './Scroller'

const SLACK_PX = 8
/** A thrown page goes on for as long. */
const CARRY_MS = 300
/** A mouse that rested before it was let go has thrown nothing. */
const REST_MS = 80
/** So many steps tell the speed. */
const TRAIL = 5

interface Drag {
  scroller: Scroller
  start: number
  trail: { at: number; place: number }[]
}

/** What scrolls under a finger follows a pressed mouse. Whatever it moves, a drag is never a click. */
export function dragScrollers() {
  /** Ends a glide that is still under way. */
  let settle = () => {}

  const take = (scroller: Scroller, at: number): Drag => {
    settle()
    scroller.element.style.scrollSnapType = 'none'
    return { scroller, start: scroller.place, trail: [{ at, place: scroller.place }] }
  }

  const press = (down: PointerEvent) => {
    const from = down.target as Element
    if (down.pointerType !== 'mouse' || down.button !== 0 || hasOwnUseForDrags(from)) return
    const held = new AbortController()
    let isDrag = false
    let drag: Drag | null = null

    const move = (event: PointerEvent) => {
      const x = event.clientX - down.clientX
      const y = event.clientY - down.clientY
      if (!isDrag) {
        if (Math.hypot(x, y) < SLACK_PX) return
        isDrag = true
        const isSideways = Math.abs(x) > Math.abs(y)
        const scroller = scrollerForDrag(from, isSideways ? 'x' : 'y', isSideways ? x : y)
        if (scroller) {
          drag = take(scroller, down.timeStamp)
          // As with a finger, nobody else follows a movement that scrolls.
          const { pointerId, pointerType, isPrimary } = down
          from.dispatchEvent(
            new PointerEvent('pointercancel', { pointerId, pointerType, isPrimary, bubbles: true }),
          )
        }
      }
      if (!drag) return
      const { scroller, start, trail } = drag
      scroller.place = start - (scroller.axis === 'x' ? x : y)
      drag.trail = [...trail, { at: event.timeStamp, place: scroller.place }].slice(-TRAIL)
    }

    const release = ({ timeStamp }: PointerEvent) => {
      held.abort()
      if (isDrag) swallowTap()
      if (drag) settle = glide(drag, timeStamp)
    }

    addEventListener('pointermove', move, { capture: true, signal: held.signal })
    addEventListener('pointerup', release, { capture: true, signal: held.signal })
  }

  addEventListener('pointerdown', press, { capture: true })
}

/** Goes on with the speed of the drag; pages come to rest, one further at most. Answers how to end it. */
function glide({ scroller, start, trail }: Drag, end: number): () => void {
  const { element, size, place } = scroller
  const [first, last] = [trail[0]!, trail.at(-1)!]
  const isThrown = end - last.at < REST_MS && last.at > first.at
  const carry = isThrown ? ((last.place - first.place) / (last.at - first.at)) * CARRY_MS : 0
  const arrive = () => Math.abs(scroller.place - rest) < 1 && settle()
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
  arrive()
  return settle
}

/** Text that can be marked, fields and sliders. */
const hasOwnUseForDrags = (element: Element) =>
  element.closest('input, textarea, select, [contenteditable]') !== null ||
  getComputedStyle(element).userSelect === 'text'
