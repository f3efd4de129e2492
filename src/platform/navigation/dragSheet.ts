import { watchDrag } from '../gestures/watchDrag'

/** A flick that is faster, in pixels a millisecond, closes the sheet however short it was. */
const FLICK = 0.4

/**
 * A sheet follows the finger that pulls it down by its head, or by a list that stands at its top, and closes or rises
 * again. The backdrop clears with it.
 */
export function dragSheet(sheet: HTMLElement, backdrop: HTMLElement, onClose: () => void): () => void {
  const life = new AbortController()
  let isDragging = false
  const moveTo = (distance: number) => {
    sheet.style.translate = distance ? `0 ${distance}px` : ''
    backdrop.style.opacity = distance ? String(1 - distance / sheet.offsetHeight) : ''
  }
  const stopWatching = watchDrag(sheet, {
    takes({ x, y }, target) {
      isDragging = y > Math.abs(x) && !hasOwnUse(target, sheet)
      if (isDragging) sheet.dataset.dragged = ''
      return isDragging
    },
    onMove: ({ y }) => moveTo(Math.max(0, y)),
    onEnd({ y }, speed, isMeant) {
      isDragging = false
      delete sheet.dataset.dragged
      const closes = isMeant && (speed.y > FLICK || (y > sheet.offsetHeight / 3 && speed.y > -FLICK))
      if (!closes) return moveTo(0)
      // The sheet closes from the place where the finger has left it.
      backdrop.style.opacity = ''
      onClose()
    },
  })
  // The browser asks once whether it may scroll, when the finger has begun to move.
  sheet.addEventListener('touchmove', (event) => isDragging && event.preventDefault(), {
    passive: false,
    signal: life.signal,
  })
  return () => {
    life.abort()
    stopWatching()
  }
}

/** Whether the touched element uses the movement itself: a slider, a field, or a list that can still scroll up. */
function hasOwnUse(target: Element, sheet: HTMLElement): boolean {
  if (target.closest('[data-own-gesture], input, textarea')) return true
  for (let element: Element | null = target; element && element !== sheet; element = element.parentElement)
    if (element.scrollTop > 0) return true
  return false
}
