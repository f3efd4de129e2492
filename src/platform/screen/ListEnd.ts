/** Rows have fractions of a pixel as heights, so the end of a list is never reached exactly. */
export const TOLERANCE_PX = 2

/** The end at which a list grows. It tells whether the user is there, and scrolls there. */
export class ListEnd {
  /** The list's scroll position and size at the last event. */
  private before: Place

  constructor(private readonly scroller: HTMLElement) {
    this.before = placeOf(scroller)
  }

  /**
   * Scrolls to the end. If a row has just grown and the virtual list hasn't measured it yet, scrolling would show an
   * empty place, and the list would never measure the row. Then the call does nothing: it comes again after the list
   * has measured the row.
   */
  show() {
    const { scrollHeight, clientHeight, lastElementChild: rows } = this.scroller
    if (rows && scrollHeight - clientHeight > rows.clientHeight) return
    this.scroller.scrollTop = scrollHeight
    this.before = placeOf(this.scroller)
  }

  /** For each scroll event: whether the user has come to the end or left it; null if neither can be said. */
  isReached(): boolean | null {
    const { before } = this
    const now = placeOf(this.scroller)
    this.before = now
    if (now.scrollHeight - now.clientHeight - now.scrollTop <= TOLERANCE_PX) return true
    // Rows and keyboard that change their size move the list too: that doesn't count as leaving the end.
    const isSameSize = now.scrollHeight === before.scrollHeight && now.clientHeight === before.clientHeight
    return isSameSize && now.scrollTop < before.scrollTop ? false : null
  }
}

type Place = ReturnType<typeof placeOf>

const placeOf = ({ scrollTop, scrollHeight, clientHeight }: HTMLElement) => ({
  scrollTop,
  scrollHeight,
  clientHeight,
})
