/** Hundredths: in an element higher than the view no single part is the one that counts. */
const PARTS = Array.from({ length: 101 }, (_, at) => at / 100)

/**
 * Runs `action` once when all of the element is in sight, or when it fills the view in which it scrolls. Nothing is in
 * sight while the page is covered or the application isn't in front. Answers how to call it off.
 */
export function whenSeen(element: Element, action: () => void): () => void {
  const observer = new IntersectionObserver(
    (entries) => {
      const { isIntersecting, boundingClientRect, intersectionRect, rootBounds } = entries.at(-1)!
      const whole = Math.min(boundingClientRect.height, rootBounds!.height)
      if (!isIntersecting || intersectionRect.height < whole - boundingClientRect.height / 100) return
      observer.disconnect()
      action()
    },
    { root: scrollerOf(element), threshold: PARTS },
  )
  observer.observe(element)
  return () => observer.disconnect()
}

function scrollerOf(element: Element): Element | null {
  const parent = element.parentElement
  if (!parent || getComputedStyle(parent).overflowY === 'auto') return parent
  return scrollerOf(parent)
}
