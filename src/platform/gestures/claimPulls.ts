/**
 * Keeps the browser from scrolling while a finger pulls a list down at its top. Firefox and Safari need it: they know
 * no directions in `touch-action`, and ask once instead, as the finger begins to move.
 */
export function claimPulls(scroller: HTMLElement, signal: AbortSignal) {
  let start: Touch | undefined
  scroller.addEventListener(
    'touchstart',
    ({ touches }) => {
      start = touches.length === 1 && scroller.scrollTop <= 0 ? touches[0] : undefined
    },
    { signal, passive: true },
  )
  scroller.addEventListener(
    'touchmove',
    (event) => {
      const [now] = event.touches
      if (!start || !now || !event.cancelable) return
      if (now.clientY - start.clientY > Math.abs(now.clientX - start.clientX)) event.preventDefault()
      else start = undefined
    },
    { signal, passive: false },
  )
}
