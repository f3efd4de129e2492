import { tabNotes } from '../preferences/tabNotes'

/** A step in the browser's history. `history.state` has its key. */
interface Step {
  key: string
  /** Where it stands among all steps of the tab, those of other pages included. */
  place: number
  state?: unknown
}

const NOTE = 'history'

const { pushState, replaceState } = History.prototype

/** Stands in for the part of the Navigation API that this application uses. */
class Steps {
  private steps = tabNotes.get<Step[]>(NOTE) ?? []

  constructor() {
    this.adopt()
    addEventListener('popstate', () => this.adopt())
  }

  get currentEntry() {
    return this.entries()[this.at]!
  }

  entries() {
    return this.steps.map(({ key, state }, index) => ({ key, index, getState: () => state }))
  }

  updateCurrentEntry({ state }: { state: unknown }) {
    this.steps[this.at]!.state = structuredClone(state)
    this.write()
  }

  traverseTo(key: string) {
    const target = this.steps.findIndex((step) => step.key === key)
    // Nobody is told how far an embedded page has gone in this history, or back. A new step is certainly the last one.
    if (target < this.at) this.push()
    const finished = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }))
    history.go(this.steps[target]!.place - this.steps[this.at]!.place)
    return { committed: finished, finished }
  }

  push(address?: string | URL | null) {
    const passed = this.steps.slice(0, this.at + 1)
    const step = newStep()
    pushState.call(history, { key: step.key }, '', address)
    step.place = history.length - 1
    // Browsers keep some 50 or 100 steps. With each further one the first is forgotten, and all others move up.
    const forgotten = Math.max(0, passed.at(-1)!.place + 1 - step.place)
    for (const former of passed) former.place -= forgotten
    this.steps = [...passed, step]
    this.write()
  }

  /** Takes in a step that isn't ours: the first one of a document, or that of a link within the page. */
  private adopt() {
    if (this.at >= 0) return
    const step = newStep()
    replaceState.call(history, { key: step.key }, '')
    this.steps = [...this.steps.filter(({ place }) => place < step.place), step]
    this.write()
  }

  private get at() {
    return this.steps.findIndex(({ key }) => key === history.state?.key)
  }

  private write() {
    tabNotes.set(NOTE, this.steps)
  }
}

const newStep = (): Step => ({
  key: `${Date.now().toString(36)}${Math.random().toString(36).slice(2)}`,
  place: history.length - 1,
})

const steps = new Steps()
history.pushState = (_state, _title, address) => steps.push(address)
history.replaceState = (_state, _title, address) => replaceState.call(history, history.state, '', address)
Object.defineProperty(window, 'navigation', { value: steps })
