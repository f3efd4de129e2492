export interface Pages {
  count: number
  /** The page that the owner wants in view. */
  index: number
  /** Tells pages apart: the one in view stays where others come before it. */
  keyOf?: (index: number) => string | number
  /** After the last page comes the first. Needs two pages at least. */
  isEndless?: boolean
  /** So many pages on either side of the one in view are drawn, 1 if nothing is said, and no others. */
  ahead?: number
  /** Pages are drawn when they first come into view instead, and stay from then on. */
  keeps?: boolean
  /**
   * The view of a page that has gone out of reach shows the next one that comes into reach, which is quicker than to
   * build one. What such a view keeps in its state must belong to the page that it shows.
   */
  reuses?: boolean
}

/** An endless track has so many places on either side of its middle. */
const ROOM = 200

/** Which pages of a pager stand where. It knows no screen: a place is one page long. */
export class Track {
  /** The page that fills most of the view. In an endless track pages count on, in both directions. */
  at: number
  /** The place of page 0. */
  lead = 0
  private step: { from: number } | null = { from: 0 }
  /** The page in view has another index now, and the owner doesn't know yet. */
  hasNews = false
  private isMoving = false
  /** The only page that can be touched. It follows the page in view, and so does `middle`: see `approach`. */
  live: number
  /** The page whose neighbours are drawn. */
  private middle: number
  /** The page from which a finger can move the view to the neighbours and no further. */
  private base: number
  /** The movement has brought another page into view. It ends there unless a finger takes it back. */
  hasTurned = false
  private key?: string | number
  private readonly seen = new Set<number>()
  /** The keys of the pages that the views show, where views are used again. */
  private shown: (string | number | undefined)[] = []

  constructor(private pages: Pages) {
    this.at = this.live = this.middle = this.base = pages.index
    this.show(this.at)
    this.settle()
  }

  /** The place at which the view stands. */
  get place() {
    return this.at + this.lead
  }

  get places() {
    return this.pages.isEndless ? 2 * ROOM + 1 : Math.max(0, this.pages.count + this.lead)
  }

  get index() {
    return this.indexOf(this.at)
  }

  indexOf(page: number) {
    const { count } = this.pages
    return this.pages.isEndless ? ((page % count) + count) % count : page
  }

  get drawn(): number[] {
    const { count, isEndless, ahead = 1, keeps } = this.pages
    if (!count) return []
    if (keeps) return [...this.seen].filter((page) => page < count)
    const near = Array.from({ length: 2 * ahead + 1 }, (_, step) => this.middle - ahead + step)
    return isEndless ? near : near.filter((page) => page >= 0 && page < count)
  }

  /** The drawn pages, with a key for the view that shows each. */
  get views(): { key: string | number; page: number }[] {
    const { keyOf, isEndless, reuses } = this.pages
    const views = this.drawn.map((page) => ({ page, key: isEndless ? page : (keyOf?.(page) ?? page) }))
    if (!reuses) return views
    const [was, now] = [this.shown, new Set(views.map(({ key }) => key))]
    this.shown = was.map((key) => (key !== undefined && now.has(key) ? key : undefined))
    for (const { key } of views) {
      if (this.shown.includes(key)) continue
      const free = this.shown.indexOf(undefined)
      this.shown[free < 0 ? this.shown.length : free] = key
    }
    // In the order of the views: the browser would stop a film whose view changes its place among the others.
    return this.shown.flatMap((shown, key) =>
      views.filter((view) => view.key === shown).map(({ page }) => ({ key, page })),
    )
  }

  /**
   * The next step if the view isn't at the wanted page, else null. A page beside the former one slides in: from 1
   * behind it, or from -1 before it.
   */
  takeStep() {
    // Without pages there is nowhere to go yet.
    if (!this.pages.count) return null
    const { step } = this
    this.step = null
    return step
  }

  /** Takes the owner's list and wish as they are now. */
  adopt(pages: Pages) {
    const { index } = this.pages
    this.pages = pages
    const isOtherList = this.followList()
    if (pages.index !== index) {
      this.hasNews = false
      this.turnTo(pages.index, isOtherList)
    }
    if (!this.isMoving || this.step) this.settle()
  }

  /** Where a movement may end, whatever is drawn there: a long swipe would pass the neighbour, a short one miss it. */
  get stops(): number[] {
    return [-1, 0, 1]
      .map((step) => this.base + step)
      .filter((page) => this.pages.isEndless || (page >= 0 && page < this.pages.count))
  }

  /** A finger takes hold of the pages, which may still move. Answers whether they can stop elsewhere now. */
  hold(): boolean {
    this.hasTurned = false
    return this.reach()
  }

  /**
   * The next step after another page has come into view: it can be touched, then it has its own neighbours. Both at
   * once would hold up the pages, which still move. Where they may stop changes only when they rest or are held: a
   * brisk flick would fly on to the page after the next. Answers whether there was a step to take.
   */
  approach(): boolean {
    if (this.live !== this.at) this.live = this.at
    else if (this.middle !== this.at) this.middle = this.at
    else return false
    return true
  }

  private reach(): boolean {
    const isThere = [this.base, this.live, this.middle].every((page) => page === this.at)
    this.base = this.live = this.middle = this.at
    return !isThere
  }

  /** The view has been moved there. Answers whether other pages are to be drawn at once. */
  follow(place: number): boolean {
    const { at, seen, pages } = this
    const before = seen.size
    this.isMoving = true
    // Some phones let the view be drawn beyond the first and the last page.
    const page = pages.isEndless
      ? place - this.lead
      : Math.min(pages.count - 1, Math.max(0, place - this.lead))
    this.show(Math.round(page))
    // Pages that are kept are drawn when their edge comes into view.
    if (pages.keeps) for (const edge of [page + 0.01, page + 0.99]) seen.add(Math.floor(edge))
    if (at !== this.at) this.hasTurned = this.hasNews = true
    if (pages.keeps) {
      this.live = this.at
      return at !== this.at || before !== seen.size
    }
    // While a finger takes the view to a neighbour nothing new is drawn: that would hold it up.
    return Math.abs(this.at - this.middle) > 1 && this.reach()
  }

  /** The view has come to rest. Answers whether the pages have got other places. */
  rest() {
    this.isMoving = false
    const isElsewhere = this.hold()
    return this.settle() || isElsewhere
  }

  private show(page: number) {
    this.at = page
    this.key = this.pages.count ? this.pages.keyOf?.(this.index) : undefined
    if (this.pages.keeps) this.seen.add(page)
  }

  private turnTo(index: number, isOtherList: boolean) {
    const { count, isEndless } = this.pages
    let by = index - this.index
    // Round the shorter way, forwards if both are equal.
    if (isEndless && Math.abs(by) * 2 >= count) by -= Math.sign(by) * (by * 2 === count ? 0 : count)
    if (!by) return
    this.show(this.at + by)
    this.hold()
    this.step = { from: Math.abs(by) === 1 && !isOtherList ? by : 0 }
  }

  /** The page in view stays there when others come before it or go. */
  private followList(): boolean {
    const { count, keyOf, isEndless } = this.pages
    if (!count || isEndless) return false
    if (this.at < count && (this.key === undefined || keyOf?.(this.at) === this.key)) {
      this.key = keyOf?.(this.at)
      return false
    }
    let now = -1
    for (let index = 0; keyOf && now < 0 && index < count; index++) if (keyOf(index) === this.key) now = index
    if (now < 0) now = Math.min(this.at, count - 1)
    else this.lead -= now - this.at
    this.hasNews = now !== this.at
    this.base += now - this.at
    this.live += now - this.at
    this.middle += now - this.at
    this.show(now)
    return true
  }

  /** Gives the pages room again in front of the first and in an endless track, unseen while nothing moves. */
  private settle(): boolean {
    const { isEndless } = this.pages
    const lead = isEndless ? (Math.abs(this.place - ROOM) > ROOM / 2 ? ROOM - this.at : this.lead) : 0
    if (lead === this.lead) return false
    this.lead = lead
    this.step ??= { from: 0 }
    return true
  }
}
