/**
 * Counts an element with some width as visible once its box overlaps the window.
 */
export function isOnScreen(element: Element): boolean {
  const { top, right, bottom, left, width } = element.getBoundingClientRect()
  return width > 0 && bottom > 0 && top < innerHeight && right > 0 && left < innerWidth
}
