import { liesInScroller, scrollerAround } from './Scroller'

/** The wheel counts as resting after so many ms without an event. */
const PAUSE_MS = 150

/**
 * A page may still be settling when the wheel turns again. A little more than one page's length reaches the next page
 * all the same.
 */
const TURN = 1.2

/** The wheel turns pages one by one, and moves a strip where nothing else would follow it. */
export function turnByWheel() {
  let last = 0

  const turn = (event: WheelEvent) => {
    const { target, deltaX, deltaY, timeStamp } = event
    if (event.ctrlKey || event.defaultPrevented) return
    const element = target as Element
    const isSideways = Math.abs(deltaX) > Math.abs(deltaY)
    const isForStrip = !isSideways && !liesInScroller(element, 'y')
    const scroller = scrollerAround(element, isSideways || isForStrip ? 'x' : 'y')
    if (!scroller) return
    const delta = isSideways ? deltaX : deltaY
    if (scroller.snaps) {
      event.preventDefault()
      const isNew = timeStamp - last > PAUSE_MS
      last = timeStamp
      // A touchpad goes on sending events after the fingers have left it: only the first one turns a page.
      if (isNew) scroller.moveTo(scroller.place + Math.sign(delta) * scroller.size * TURN, 'smooth')
    } else if (isForStrip) {
      event.preventDefault()
      scroller.place += delta
    }
  }

  addEventListener('wheel', turn, { passive: false })
}
