type Axis = 'x' | 'y'

/** An element that scrolls, seen along one axis. */
export class Scroller {
  private readonly style: CSSStyleDeclaration

  constructor(
    readonly element: HTMLElement,
    readonly axis: Axis,
  ) {
    this.style = getComputedStyle(element)
  }

  get place() {
    return this.axis === 'x' ? this.element.scrollLeft : this.element.scrollTop
  }

  set place(to: number) {
    this.moveTo(to, 'instant')
  }

  moveTo(to: number, behavior: ScrollBehavior) {
    this.element.scrollTo({ [this.axis === 'x' ? 'left' : 'top']: to, behavior })
  }

  get size() {
    return this.axis === 'x' ? this.element.clientWidth : this.element.clientHeight
  }

  /** Whether its content can follow a finger that moves this way. */
  hasRoom(way: number) {
    const { scrollWidth, scrollHeight } = this.element
    const end = (this.axis === 'x' ? scrollWidth : scrollHeight) - this.size
    return way > 0 ? this.place > 0 : this.place < end - 1
  }

  /** True if the element stops at certain places only, as a pager does. */
  get snaps() {
    return this.style.scrollSnapType !== 'none'
  }
}

/** Whether content scrolls or could as soon as there is more of it. */
const takes = (style: CSSStyleDeclaration, axis: Axis) =>
  /auto|scroll/.test(axis === 'x' ? style.overflowX : style.overflowY)

const hasMore = (element: Element, axis: Axis) =>
  axis === 'x' ? element.scrollWidth > element.clientWidth : element.scrollHeight > element.clientHeight

/** The element and all elements around it, from the inside out. */
function* around(from: Element) {
  for (let element: Element | null = from; element; element = element.parentElement) yield element
}

export function scrollerAround(from: Element, axis: Axis): Scroller | null {
  for (const element of around(from))
    if (hasMore(element, axis) && takes(getComputedStyle(element), axis))
      return new Scroller(element as HTMLElement, axis)
  return null
}

/** Whether this belongs to something that scrolls along the axis, be it full or not. */
export const liesInScroller = (from: Element, axis: Axis) =>
  [...around(from)].some((element) => takes(getComputedStyle(element), axis))

/**
 * The element that a drag should scroll. As for a finger, an element's `touch-action` can keep the movement from the
 * elements around it.
 */
export function scrollerForDrag(from: Element, axis: Axis, way: number): Scroller | null {
  const names =
    axis === 'x' ? ['pan-x', way > 0 ? 'pan-left' : 'pan-right'] : ['pan-y', way > 0 ? 'pan-up' : 'pan-down']
  for (const element of around(from)) {
    const style = getComputedStyle(element)
    const allowed = style.touchAction.split(' ')
    if (!['auto', 'manipulation', ...names].some((name) => allowed.includes(name))) return null
    if (!hasMore(element, axis) || !takes(style, axis)) continue
    const scroller = new Scroller(element as HTMLElement, axis)
    if (scroller.hasRoom(way)) return scroller
    if ((axis === 'x' ? style.overscrollBehaviorX : style.overscrollBehaviorY) !== 'auto') return null
  }
  return null
}
