import { watchDrag } from './watchDrag'

interface Pull {
  /** Asked when a finger begins to pull the list down at its top. */
  mayStart?: () => boolean
  /** Runs as the finger moves, with the distance in px. */
  onMove: (distance: number) => void
  /** Runs when the finger has left the screen; `isMeant` is false if the browser has taken the touch away. */
  onEnd: (isMeant: boolean) => void
}

/**
 * Follows a finger that pulls a list down beyond its top, and marks the list with `data-pulling` meanwhile. While it
 * stands at its top (`data-at-top`) the browser leaves downward drags to us by `touch-action`; every other touch
 * scrolls natively, with no listener in its way.
 */
export function watchPull(scroller: HTMLElement, { mayStart, onMove, onEnd }: Pull): () => void {
  const life = new AbortController()
  const markTop = () => {
    const atTop = String(scroller.scrollTop <= 0)
    if (scroller.dataset.atTop !== atTop) scroller.dataset.atTop = atTop
  }
  markTop()
  scroller.addEventListener('scroll', markTop, { signal: life.signal, passive: true })
  const stopWatching = watchDrag(scroller, {
    takes({ x, y }) {
      if (scroller.scrollTop > 0 || y <= Math.abs(x) || mayStart?.() === false) return false
      scroller.dataset.pulling = ''
      return true
    },
    onMove: ({ y }) => onMove(Math.max(0, y)),
    onEnd(_way, _speed, isMeant) {
      delete scroller.dataset.pulling
      onEnd(isMeant)
    },
  })
  if (!CSS.supports('touch-action', 'pan-down'))
    import('./claimPulls').then(
      ({ claimPulls }) => claimPulls(scroller, life.signal),
      (error) => console.warn('Pulling down:', error),
    )
  return () => {
    life.abort()
    stopWatching()
    delete scroller.dataset.atTop
    delete scroller.dataset.pulling
  }
}
