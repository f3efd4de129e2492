import { compareShallow, reaction, runInAction } from 'mobx'
import type { BackHold, Navigator, WaitingPage } from './Navigator'
import { type Kept, type OpenPage, type SavedPage, TRANSITION_MS } from './OpenPage'

interface Placed {
  id: string
  /** The browser's own key of the history entry. */
  key: string
}

/**
 * What a history entry remembers. An overlay or question, or a page whose arguments can't be written down, is `lost`.
 */
interface Mark extends SavedPage {
  id: string
  lost?: boolean
  /**
   * What may change while a page is covered. Only the current history entry can be written to, so it has this of all
   * pages.
   */
  current?: { kept: Record<string, Kept | undefined>; waiting: WaitingPage[] }
}

/** What one press of the back key closes. */
type Step = OpenPage | BackHold

/**
 * Keeps the browser's history equal to the stack: one history entry each, the address that of the top page.
 * The stack changes at once; the history follows one step after the other, since moving in it takes time.
 */
export class BrowserHistory {
  private placed: Placed[] = []
  private running = false
  private moving = false
  private astray = false

  constructor(private readonly navigator: Navigator) {}

  /** Opens what stood open before a reload, or the page that the address names. From then on the two agree. */
  begin() {
    this.navigator.restore(...this.readStart())
    addEventListener('popstate', ({ hasUAVisualTransition }) => {
      if (hasUAVisualTransition) standStill()
      this.onMoved()
    })
    reaction(
      () => this.steps.map((step) => step.id).join(),
      () => this.sync(),
      { fireImmediately: true },
    )
    reaction(
      () => [this.navigator.waiting, ...this.navigator.stack.map((entry) => entry.kept)],
      () => this.writeCurrent(),
      { equals: compareShallow },
    )
  }

  private readStart(): [pages: SavedPage[], waiting?: WaitingPage[]] {
    const { home } = this.navigator.options
    const here = window.navigation.currentEntry!
    const marks: (Mark & { key: string })[] = []
    let current: Mark['current']
    for (const entry of this.isNew(here) ? [] : passedEntries().reverse()) {
      const mark = entry.getState() as Mark | undefined
      current ??= mark?.current
      // Steps that aren't ours may lie between ours, and over them.
      if (!mark?.id) continue
      // A step within a page has the page's mark, too: the first one counts.
      if (mark.id === marks[0]?.id) marks.shift()
      marks.unshift({ ...mark, key: entry.key })
      if (mark.name === home) break
    }
    if (marks[0]?.name === home) {
      const lost = marks.findIndex((mark) => mark.lost)
      this.placed = marks.map(({ id, key }) => ({ id, key }))
      this.astray = marks.at(-1)!.key !== here.key
      const { kept = {}, waiting = [] } = current ?? {}
      const pages = marks.slice(0, lost < 0 ? undefined : lost)
      return [pages.map((mark) => ({ ...mark, kept: kept[mark.id] })), waiting]
    }
    this.placed = [{ id: '', key: here.key }]
    const named = this.navigator.pageOfAddress(location.pathname, location.search)
    return [named && named.name !== home ? [{ name: home }, named] : [{ name: home }]]
  }

  /** Whether the application was opened here by a link or an address. What lies below is another visit of it. */
  private isNew(here: NavigationHistoryEntry): boolean {
    const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
    return start?.type === 'navigate' && !here.getState()
  }

  private onMoved() {
    if (this.moving) return
    const current = window.navigation.currentEntry!
    const mark = current.getState() as Mark | undefined
    const passed = passedEntries()
    // The entry may not be ours, or be one of a page that has closed. Then the last one of ours before it counts.
    const at = this.placed.findLastIndex(({ key }) => passed.some((entry) => entry.key === key))
    const left = this.placed.length - 1 - Math.max(at, 0)
    this.astray = at >= 0 && this.placed[at]!.id !== mark?.id
    // One movement may lead over several entries. The history follows the stack only after all of them are closed.
    runInAction(() => {
      for (let steps = left; steps > 0; steps--) if (!this.navigator.userBack()) break
      // Below the first of ours the bottom page stands from now on, so that the next step leads further back.
      this.placed = at < 0 ? [{ id: '', key: current.key }] : this.placed.slice(0, at + 1)
    })
    this.sync()
  }

  private get steps(): Step[] {
    return [...this.navigator.stack, ...this.navigator.holds]
  }

  private async sync() {
    if (this.running) return
    this.running = true
    try {
      while (await this.step());
    } finally {
      this.running = false
    }
    this.writeCurrent()
  }

  private writeCurrent() {
    // The history is still changing. The entry that becomes the current one is written afterwards.
    if (this.running) return
    const { stack, waiting } = this.navigator
    const kept = Object.fromEntries(stack.map((entry) => [entry.id, entry.kept]))
    const mark = window.navigation.currentEntry!.getState() as Mark
    window.navigation.updateCurrentEntry({ state: { ...mark, current: { kept, waiting } } })
  }

  /** Takes the history one step towards the stack; false when they agree. */
  private async step(): Promise<boolean> {
    const wanted = this.steps
    if (!wanted.length) return false
    let same = 0
    while (same < wanted.length && this.placed[same]?.id === wanted[same]?.id) same++
    const next = wanted[same]
    const other = this.placed[same]

    if (next) {
      if (other) await this.moveTo(other.key)
      this.write(next, other ? 'replaceState' : 'pushState')
      this.placed.length = same
      this.placed.push({ id: next.id, key: window.navigation.currentEntry!.key })
    } else {
      if (!other && !this.astray) return false
      if (!other) this.astray = false
      await this.moveTo(this.placed[same - 1]!.key)
      this.placed.length = same
    }
    return true
  }

  /** Goes to a history entry by its key. `history.back()` could move an embedded frame instead. */
  private async moveTo(key: string) {
    if (window.navigation.currentEntry?.key === key) return
    this.moving = true
    try {
      await window.navigation.traverseTo(key).finished
    } catch (error) {
      console.warn('Moving in the history:', error)
    } finally {
      this.moving = false
    }
  }

  private write(step: Step, how: 'pushState' | 'replaceState') {
    history[how](null, '', addressOf(step, this.navigator))
    window.navigation.updateCurrentEntry({ state: markOf(step) })
  }
}

/** The browser's history up to the present place. */
const passedEntries = () => window.navigation.entries().slice(0, window.navigation.currentEntry!.index + 1)

/** The phone's own back swipe has moved the pages already: they don't slide once more. */
function standStill() {
  const { dataset } = document.documentElement
  dataset.swiped = ''
  setTimeout(() => delete dataset.swiped, TRANSITION_MS)
}

const markOf = (step: Step): Mark => {
  const { id, name } = step
  return { ...((step.kind !== 'hold' && step.saved) || { name, lost: true }), id }
}

function addressOf(step: Step, navigator: Navigator): string {
  const page = step.kind === 'page' ? step : navigator.topPage
  if (!page) return location.href
  const query = new URLSearchParams()
  if (page.route?.address && page.args && typeof page.args === 'object') {
    for (const [key, value] of Object.entries(page.args)) {
      if (typeof value === 'string' || typeof value === 'number') query.set(key, String(value))
    }
  }
  return page.name + (query.size ? `?${query}` : '')
}
