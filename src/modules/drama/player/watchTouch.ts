import { longPress } from '@/platform/gestures/longPress'
import { Trail, type Way } from '@/platform/gestures/Trail'

export interface Touch {
  /** Runs once it is certain that the tap isn't the first of a double tap. */
  onTap?: (place: Way) => unknown
  /** Runs when the finger touches for the second time. */
  onDoubleTap?: (place: Way) => void
  onPress?: (place: Way) => void
  /** Runs when a pressing finger moves, with its distance from the start; positive is downwards. */
  onSlide?: (distance: number) => void
  onRelease?: () => void
  /** Runs when a quick flick ends: 1 for downwards, -1 for upwards. The pages scroll by themselves. */
  onFlick?: (direction: 1 | -1) => unknown
}

/** Shorter than the system's double tap time: a film should stop without a noticeable delay after a single tap. */
const DOUBLE_TAP_MS = 220
const DOUBLE_TAP_PX = 60
/** The least speed of a flick, in pixels per millisecond. */
const FLICK_SPEED = 0.3

/** Recognises the gestures on a film. Places are counted from the element's upper left corner. */
export function watchTouch(element: HTMLElement, touch: Touch): () => void {
  const life = new AbortController()
  const { signal } = life
  let firstTap: { place: Way; timer: ReturnType<typeof setTimeout> } | null = null
  let isSecond = false
  /** Ends what listens to a pressing finger. */
  let held: AbortController | null = null
  let trail = new Trail()

  const placeOf = ({ x, y }: Way): Way => {
    const { left, top } = element.getBoundingClientRect()
    return { x: x - left, y: y - top }
  }
  const follow = ({ changedTouches, timeStamp }: TouchEvent) => {
    const { clientX: x, clientY: y } = changedTouches[0]!
    trail.add({ x, y }, timeStamp)
  }
  const forgetTap = () => {
    clearTimeout(firstTap?.timer)
    firstTap = null
  }

  const release = () => {
    if (!held) return
    held.abort()
    held = null
    touch.onRelease?.()
  }
  function press({ x, y }: Way) {
    held = new AbortController()
    touch.onPress?.(placeOf({ x, y }))
    const options = { signal: held.signal }
    addEventListener('pointermove', (move) => touch.onSlide?.(move.clientY - y), options)
    addEventListener('pointerup', release, options)
    addEventListener('pointercancel', release, options)
  }
  const startPress = longPress(press)

  element.addEventListener(
    'pointerdown',
    (event) => {
      const place = placeOf(event)
      isSecond =
        firstTap !== null &&
        Math.hypot(place.x - firstTap.place.x, place.y - firstTap.place.y) < DOUBLE_TAP_PX
      if (!isSecond) return startPress(event)
      forgetTap()
      touch.onDoubleTap?.(place)
    },
    { signal },
  )
  element.addEventListener(
    'click',
    (event) => {
      if (isSecond) return
      forgetTap()
      const place = placeOf(event)
      const timer = setTimeout(() => {
        firstTap = null
        touch.onTap?.(place)
      }, DOUBLE_TAP_MS)
      firstTap = { place, timer }
    },
    { signal },
  )

  // A slow phone may tell of no move between the finger's first and last place.
  element.addEventListener(
    'touchstart',
    (event) => {
      trail = new Trail()
      follow(event)
    },
    { signal, passive: true },
  )
  // Not passive, so that `preventDefault` can stop the pages from scrolling while a finger presses.
  element.addEventListener(
    'touchmove',
    (event) => {
      if (held && event.cancelable) event.preventDefault()
      follow(event)
    },
    { signal, passive: false },
  )
  element.addEventListener(
    'touchend',
    (event) => {
      follow(event)
      const { x, y } = trail.speed(event.timeStamp)
      if (!held && Math.abs(y) > FLICK_SPEED && Math.abs(y) > Math.abs(x)) touch.onFlick?.(y > 0 ? 1 : -1)
    },
    { signal },
  )
  return () => {
    forgetTap()
    release()
    life.abort()
  }
}
