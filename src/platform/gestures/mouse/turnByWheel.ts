import { liesInScroller, scrollerAround } from './Scroller'

/** The wheel has come to rest when it has told nothing for so long. */
const PAUSE_MS = 150

/** A turn may begin while the last one is coming to rest: a little further finds the next page all the same. */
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
      // A touchpad goes on for a while by itself.
      if (isNew) scroller.moveTo(scroller.place + Math.sign(delta) * scroller.size * TURN, 'smooth')
    } else if (isForStrip) {
      event.preventDefault()
      scroller.place += delta
    }
  }

  addEventListener('wheel', turn, { passive: false })
}
