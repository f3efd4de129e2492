const SLACK_PX = 8

interface Pull {
  /** Asked as a finger touches the list at its top. */
  mayStart?: () => boolean
  /** How far it has pulled by now, in px. */
  onMove: (distance: number) => void
  /** It has left the screen; `isMeant` is false where the browser took the touch away. */
  onEnd: (isMeant: boolean) => void
}

/**
 * Follows a finger that pulls a list down beyond its top, and marks the list with `data-pulling` meanwhile. While it
 * stands at its top (`data-at-top`) the browser leaves downward drags to us by `touch-action`; every other touch
 * scrolls natively, with no listener in its way.
 */
export function watchPull(scroller: HTMLElement, { mayStart, onMove, onEnd }: Pull): () => void {
  const life = new AbortController()
  const listen = <K extends keyof HTMLElementEventMap>(
    type: K,
    listener: (event: HTMLElementEventMap[K]) => void,
  ) => scroller.addEventListener(type, listener, { signal: life.signal, passive: true })
  let start: { id: number; x: number; y: number } | null = null

  const isAtTop = () => scroller.scrollTop <= 0
  const markTop = () => {
    const atTop = String(isAtTop())
    if (scroller.dataset.atTop !== atTop) scroller.dataset.atTop = atTop
  }
  const isPulling = () => scroller.dataset.pulling !== undefined

  markTop()
  listen('scroll', markTop)
  listen('pointerdown', ({ isPrimary, pointerType, pointerId: id, clientX: x, clientY: y }) => {
    const mayPull = isPrimary && pointerType !== 'mouse' && isAtTop() && (mayStart?.() ?? true)
    start = mayPull ? { id, x, y } : null
  })
  listen('pointermove', ({ pointerId, clientX, clientY }) => {
    if (pointerId !== start?.id) return
    const down = clientY - start.y
    if (!isPulling()) {
      const across = Math.abs(clientX - start.x)
      if (Math.max(Math.abs(down), across) < SLACK_PX) return
      if (down <= across) {
        start = null
        return
      }
      scroller.dataset.pulling = ''
    }
    onMove(Math.max(0, down - SLACK_PX))
  })
  const release = ({ type, pointerId }: PointerEvent) => {
    if (pointerId !== start?.id) return
    start = null
    if (!isPulling()) return
    delete scroller.dataset.pulling
    onEnd(type === 'pointerup')
  }
  listen('pointerup', release)
  listen('pointercancel', release)
  return () => {
    life.abort()
    delete scroller.dataset.atTop
    delete scroller.dataset.pulling
  }
}
