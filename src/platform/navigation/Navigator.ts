import { computed, observableRef, observableShallow, runInAction } from 'mobx'
import { fetchAhead } from '../offline/fetchAhead'
import { account } from '../registry'
import { leaveFullScreen } from '../screen/leaveFullScreen'
import { newId, OpenPage, type OverlayView, type SavedPage, TRANSITION_MS } from './OpenPage'
import type { ArgsOf, Route, RouteName, RouteResult } from './routes'

/** A page that waits until its person signs in again; `person` is "" for whoever comes next. */
export interface WaitingPage extends SavedPage {
  id: string
  person: string
  /** The id of the page that was below this one. */
  below?: string
}

interface NavigatorOptions {
  routes: Record<string, unknown>
  /** The page at the bottom; closing the last page leads there. */
  home: string
  /**
   * Runs when a guest opens a page that belongs to a user: opens the login page. Answers true if somebody was signed in
   * after all, because their login was still being restored.
   */
  admit?: () => Promise<boolean>
}

/** Something on a page or above all of them that the back key closes first: a menu, an incoming call. */
export interface BackHold {
  readonly id: string
  readonly kind: 'hold'
  readonly name: string
  readonly onBack: () => void
  /** The hold works only while this page is on top. */
  readonly page?: OpenPage
}

interface OverlayOptions {
  kind?: 'dialog' | 'sheet' | 'screen' | 'cover'
  dismissible?: boolean
  /** Closes the dialog or sheet when the thing ends that it is about. */
  signal?: AbortSignal
}

/** Whether a page may be shown: it belongs to the signed-in user, or to nobody. */
const isOwn = ({ person }: { person: string }) => !person || person === account.person

/** The stack of pages, dialogs and sheets. The browser's history and the screen follow it. */
export class Navigator {
  /** The pages and dialogs that are drawn, the oldest first: the stack, and those that are still leaving the screen. */
  @observableShallow accessor drawn: OpenPage[] = []
  /** What the back key closes before it closes a page, the newest last. */
  @observableShallow accessor holds: BackHold[] = []
  /** Pages that float above all others: see `floatPage`. */
  @observableShallow accessor covers: OpenPage[] = []
  /** The pages that were open when a login ended by itself. */
  @observableRef accessor waiting: WaitingPage[] = []
  options: Readonly<NavigatorOptions> = { routes: {}, home: '/' }

  configure(options: NavigatorOptions) {
    this.options = options
  }

  @computed get stack(): OpenPage[] {
    return this.drawn.filter((entry) => entry.phase !== 'leaving')
  }

  get top(): OpenPage | undefined {
    return this.stack.at(-1)
  }

  /** The uppermost page, below any dialogs. */
  get topPage(): OpenPage | undefined {
    return this.stack.findLast((entry) => entry.kind === 'page')
  }

  /**
   * Whether other pages have come over this one, such as a call that was taken. What this one waits for doesn't hold
   * them up.
   */
  isBehind(page: OpenPage | undefined): boolean {
    return page !== undefined && page !== this.topPage && this.stack.includes(page)
  }

  /** True while something covers the whole stack, such as an incoming call. */
  get isCovered(): boolean {
    return this.covers.length > 0
  }

  /** Opens a page over the others and answers with its result; undefined when it was left without one. */
  async to<N extends RouteName>(name: N, ...[args]: ArgsOf<N>): Promise<RouteResult<N> | undefined> {
    const { top } = this
    if (this.needsLogin(name) && !(await this.options.admit?.())) return
    // The login was still being restored when the user tapped. Another tap, which has waited for it too, was first.
    if (this.top !== top) return
    const route = this.routeFor(name)
    if (!route.duplicates && this.top?.name === name) return
    return this.add(this.page(name, args, route)) as Promise<RouteResult<N> | undefined>
  }

  /**
   * Waits for what a tap needs before it can open anything. Answers nothing if another page or dialog is on top by
   * then: the user has gone back, or elsewhere.
   */
  async ifStillHere<Result>(work: Promise<Result>): Promise<Result | undefined> {
    const { top } = this
    const result = await work
    return this.top === top ? result : undefined
  }

  /** Closes the top page, dialog or sheet. */
  back(result?: unknown) {
    this.top?.close(result)
  }

  /** Opens a page in place of `former` and its dialogs; where another page has come over that one, below it. */
  off<N extends RouteName>(former: OpenPage, name: N, ...[args]: ArgsOf<N>) {
    const route = this.routeFor(name)
    if (former.isClosed) return
    runInAction(() => {
      const entry = this.page(name, args, route)
      if (this.topPage === former) void this.add(entry)
      else this.addBelow(former, entry)
      former.close()
    })
  }

  /** Opens a page directly over the uppermost page of the route `below`, closing all between. */
  offUntil<N extends RouteName>(below: RouteName, name: N, ...[args]: ArgsOf<N>) {
    const base = this.stack.findLastIndex((entry) => entry.name === below)
    return this.replaceAbove(base + 1, name, args)
  }

  /** Opens a page as the only one. */
  offAll<N extends RouteName>(name: N, ...[args]: ArgsOf<N>) {
    return this.replaceAbove(0, name, args)
  }

  /** Closes pages until one of this route is on top; where there is none, opens it as the only one. */
  backTo(name: RouteName) {
    const base = this.stack.findLastIndex((entry) => entry.name === name)
    if (base < 0) this.replaceAbove(0, name, undefined)
    else runInAction(() => this.closeFrom(base + 1))
  }

  /**
   * The login ends, and the user's own pages close. They wait for the same user, unless that one `hasLeft` by signing
   * out.
   */
  closePersonal({ hasLeft }: { hasLeft: boolean }) {
    const others = this.waiting.filter(({ person }) => person !== account.person)
    this.waiting = hasLeft ? others : [...others, ...this.personalPages()]
    for (const entry of this.stack) if (entry.route?.isPersonal) entry.close()
  }

  /** Somebody has signed in: what waits for them stands again where it stood, and no dialog of another user is left. */
  reopenPersonal() {
    this.closeForeignDialogs()
    const pages = this.waiting.filter(isOwn)
    this.waiting = this.waiting.filter((page) => !isOwn(page))
    for (const { below, ...page } of pages) {
      const entry = this.written(page)
      if (!entry) continue
      entry.phase = 'open'
      const at = this.drawn.findIndex(({ id }) => id === below)
      // If the page below has gone, the page goes directly over the bottom page, so that pages opened since stay on
      // top.
      this.drawn.splice(Math.max(at, 0) + 1, 0, entry)
    }
  }

  /**
   * Closes the dialogs of a person who isn't signed in any more. They vanish at once, so that nobody else sees them.
   */
  closeForeignDialogs() {
    const others = this.stack.filter((entry) => entry.kind !== 'page' && !isOwn(entry))
    runInAction(() => {
      for (const entry of others) entry.close()
      this.drawn = this.drawn.filter((entry) => !others.includes(entry))
    })
  }

  /**
   * Opens a page whose name and arguments came as text from outside. Answers whether it may be opened: it needs an
   * `address`.
   */
  openByText(name: string, params: Record<string, unknown>): boolean {
    const route = this.find(name)
    if (!route?.address) return false
    const given = Object.entries(params).filter(([, value]) => value !== null)
    try {
      this.openSaved({ name, args: route.address.parse(Object.fromEntries(given)) })
      return true
    } catch (error) {
      console.warn(`Not opened: ${name}`, error)
      return false
    }
  }

  /** Opens the page that a link names, if it is one of this application's; the home page can't lie over others. */
  openLink(link: string): boolean {
    if (!link.startsWith(`${location.origin}/`)) return false
    const { pathname, search } = new URL(link)
    const page = this.pageOfAddress(pathname, search)
    if (!page || page.name === this.options.home) return false
    this.openSaved(page)
    return true
  }

  /** The page that an address names, if it can be opened by one. */
  pageOfAddress(path: string, query: string): SavedPage | null {
    try {
      const name = decodeURIComponent(path)
      const route = this.find(name)
      if (!route?.address) return null
      return { name, args: route.address.parse(Object.fromEntries(new URLSearchParams(query))) }
    } catch {
      return null
    }
  }

  /** Shows a dialog or sheet and answers with its result; undefined when it was dismissed. */
  show<Result>(overlay: OverlayView<Result>, options: OverlayOptions = {}): Promise<Result | undefined> {
    const { kind = 'dialog', dismissible, signal } = options
    if (signal?.aborted) return Promise.resolve(undefined)
    const entry = new OpenPage(
      { kind, name: kind, overlay: overlay as OverlayView<unknown>, dismissible, owner: this.topPage },
      this.remove,
    )
    signal?.addEventListener('abort', () => entry.close(), { signal: entry.signal })
    return this.add(entry) as Promise<Result | undefined>
  }

  /** The stack at start or after a reload, without transitions. Pages of a user who isn't signed in wait for them. */
  restore(pages: SavedPage[], others: WaitingPage[] = []) {
    const open: OpenPage[] = []
    const waiting: WaitingPage[] = []
    let below: string | undefined
    for (const { id = newId(), person = account.person, ...page } of pages) {
      const isOpen = !this.find(page.name)?.isPersonal || (person && person === account.person)
      const entry = isOpen && this.written({ ...page, id })
      if (entry) open.push(entry)
      if (!isOpen) waiting.push({ ...page, id, person, below })
      below = id
    }
    runInAction(() => {
      for (const entry of [...this.stack].reverse()) this.take(entry)
      this.drawn = open
      for (const entry of open) entry.phase = 'open'
      this.waiting = [...others, ...waiting]
    })
    if (waiting.length && !account.person) void this.options.admit?.()
  }

  /**
   * Until its undo the back key runs `onBack`, also on the bottom page, where it would leave the application. With a
   * `page` only as long as that one is on top.
   */
  holdBack(onBack: () => void, page?: OpenPage): () => void {
    const hold: BackHold = { id: newId(), kind: 'hold', name: 'hold', onBack, page }
    this.holds.push(hold)
    return () => {
      this.holds = this.holds.filter((other) => other !== hold)
    }
  }

  /** The phone's back key: closes the top entry unless it refuses. */
  userBack(): boolean {
    if (this.drawn.some(({ phase, takesBack }) => phase === 'leaving' && takesBack)) return false
    const top = this.top
    const hold = this.holds.findLast(({ page }) => !page || page === top)
    if (hold) {
      hold.onBack()
      return !this.holds.includes(hold)
    }
    if (!top?.mayLeave) return false
    top.close()
    return true
  }

  /** Fetches a page's module ahead of time. What doesn't arrive is fetched again when the page is opened. */
  async preload(name: RouteName) {
    await fetchAhead(async () => this.find(name)?.fetch())
  }

  /** The names of the pages to fetch ahead of time: all but the large ones. */
  get pagesToFetch(): RouteName[] {
    const names = Object.keys(this.options.routes) as RouteName[]
    return names.filter((name) => !this.find(name)!.isLarge)
  }

  private find(name: string): Route<unknown, unknown> | undefined {
    return Object.hasOwn(this.options.routes, name)
      ? (this.options.routes[name] as Route<unknown, unknown>)
      : undefined
  }

  private routeFor(name: string): Route<unknown, unknown> {
    const route = this.find(name)
    if (!route) throw new Error(`There is no route ${name}`)
    return route
  }

  private page(name: string, args: unknown, route: Route<unknown, unknown>) {
    return new OpenPage({ kind: 'page', name, args, route }, this.remove)
  }

  /** Its name and arguments are known to fit each other. */
  private openSaved({ name, args }: SavedPage) {
    void (this as { to(name: string, args: unknown): unknown }).to(name, args)
  }

  /** Opens a page that was written down; null if this version has no such page. */
  private written({ id, name, args, kept }: SavedPage): OpenPage | null {
    const route = this.find(name)
    return route ? new OpenPage({ kind: 'page', id, name, args, kept, route }, this.remove) : null
  }

  private personalPages(): WaitingPage[] {
    const pages: WaitingPage[] = []
    for (const [at, { id, route, person, saved }] of this.stack.entries()) {
      // This page can't be opened again. The pages over it would give their answers to a page that is gone.
      if (!saved) break
      if (route?.isPersonal) pages.push({ ...saved, id, person, below: this.stack[at - 1]?.id })
    }
    return pages
  }

  private needsLogin(name: string) {
    return !account.person && Boolean(this.find(name)?.isPersonal)
  }

  private add(entry: OpenPage): Promise<unknown> {
    const { topPage } = this
    if (entry.kind === 'page' && topPage?.route?.staysInFront) return this.addBelow(topPage, entry)
    leaveFullScreen()
    this.drawn.push(entry)
    setTimeout(() => {
      if (entry.phase === 'entering') entry.phase = 'open'
    }, TRANSITION_MS)
    return entry.closed
  }

  private addBelow(other: OpenPage, entry: OpenPage): Promise<unknown> {
    entry.phase = 'open'
    this.drawn.splice(this.drawn.indexOf(other), 0, entry)
    return entry.closed
  }

  private replaceAbove<N extends RouteName>(
    from: number,
    name: N,
    args: unknown,
  ): Promise<RouteResult<N> | undefined> {
    if (this.needsLogin(name)) {
      void this.options.admit?.()
      return Promise.resolve(undefined)
    }
    const route = this.routeFor(name)
    return runInAction(() => {
      const entry = this.page(name, args, route)
      const closed = this.add(entry)
      this.closeFrom(from, entry)
      return closed as Promise<RouteResult<N> | undefined>
    })
  }

  private closeFrom(from: number, kept?: OpenPage) {
    for (const entry of this.stack.slice(from).reverse())
      if (entry !== kept && !entry.route?.staysInFront) this.take(entry)
  }

  private readonly remove = (entry: OpenPage, result?: unknown) => {
    if (entry.phase === 'leaving') return
    if (entry.kind === 'page' && this.stack.length === 1) {
      const home = this.options.home as RouteName
      if (entry.name !== home) this.replaceAbove(0, home, undefined)
      if (entry.name === home || entry.isClosed) return
    }
    runInAction(() => {
      // A page takes along the dialogs that belong to it.
      const at = this.stack.indexOf(entry)
      const below = this.stack[at - 1]
      const above = this.stack.slice(at + 1)
      const next = above.findIndex((other) => other.kind === 'page')
      for (const dialog of entry.kind === 'page' ? above.slice(0, next < 0 ? undefined : next) : [])
        this.take(dialog)
      this.take(entry, result)
      below?.hear(entry.name, result)
    })
  }

  private take(entry: OpenPage, result?: unknown) {
    entry.end(result)
    setTimeout(() => {
      this.drawn = this.drawn.filter((other) => other !== entry)
    }, TRANSITION_MS)
  }
}

export const nav = new Navigator()
