import { observable, observableRef, reaction, toJS } from 'mobx'
import type { ReactNode } from 'react'
import { account, Scope } from '../registry'
import { PageContent } from './PageContent'
import type { Route, RouteName, RouteResult } from './routes'

export const TRANSITION_MS = 300

/** Draws a dialog, sheet or cover; `close` ends it with its result. */
export type OverlayView<Result> = (close: (result?: Result) => void, entry: OpenPage) => ReactNode

interface EntryOptions {
  /** A `screen` comes from below and fills the screen. A `cover` draws its own backdrop and its own transitions. */
  kind: 'page' | 'dialog' | 'sheet' | 'screen' | 'cover'
  name: string
  args?: unknown
  route?: Route<unknown, unknown>
  overlay?: OverlayView<unknown>
  /** A tap beside a dialog or sheet closes it. */
  dismissible?: boolean
  /** The page that a dialog or sheet belongs to. */
  owner?: OpenPage
  /** The id and the kept data of a page that is opened again after a reload or a login. */
  id?: string
  kept?: Kept
}

/** What `keep` has put by, as plain data. */
export type Kept = Record<string, unknown>

/** A page as it is written down to survive a reload. */
export interface SavedPage {
  id?: string
  name: string
  args?: unknown
  kept?: Kept
  /** Who was signed in when it opened. */
  person?: string
}

interface Schema<Fields> {
  parse(value: unknown): Fields
}

/** The fields with `undefined` and null allowed, since they may still be loading. */
type Waiting<Fields> = { [Key in keyof NoInfer<Fields>]: Fields[Key] | null | undefined }

let made = 0
/** Makes an id that no other entry of the browser's history has, not even after a reload. */
export const newId = () => `${Date.now().toString(36)}.${++made}`

/**
 * One page, dialog or sheet of the stack. Registered in its own scope, so that a page's controllers find it:
 * `readonly page = find(OpenPage)`.
 */
export class OpenPage {
  readonly id: string
  readonly kind: EntryOptions['kind']
  readonly name: string
  readonly args: unknown
  readonly route?: Route<unknown, unknown>
  readonly overlay?: OverlayView<unknown>
  readonly dismissible: boolean
  readonly scope: Scope
  readonly closed: Promise<unknown>
  /** True if a reload, a login or the address at the start opened the page, and not a tap just now. */
  readonly isRestored: boolean
  /** Who was signed in when it opened; "" for nobody. */
  readonly person = account.person

  @observable accessor phase: 'entering' | 'open' | 'leaving' = 'entering'
  /** True while `occupy` runs something. */
  @observable accessor isBusy = false
  /** The data that `keep` stores together with the page's name and arguments. */
  @observableRef accessor kept: Kept | undefined
  /** The page's module; null for dialogs and sheets. */
  readonly content: PageContent | null

  /** True if a press of the back key is meant for this page while it leaves the screen. */
  takesBack = false
  private readonly life = new AbortController()
  private readonly guards = new Set<() => boolean>()
  private readonly answers = new Map<string, (answer: never) => unknown>()
  private resolve!: (result: unknown) => void

  constructor(
    options: EntryOptions,
    private readonly remove: (entry: OpenPage, result?: unknown) => void,
  ) {
    this.id = options.id ?? newId()
    this.isRestored = options.id !== undefined
    this.kind = options.kind
    this.name = options.name
    this.args = options.args
    this.route = options.route
    this.overlay = options.overlay
    this.dismissible = options.dismissible ?? true
    this.kept = options.kept
    this.scope = new Scope(options.name, options.owner?.scope ?? account)
    if (this.kind === 'page') this.scope.put(OpenPage, this)
    this.content = this.route ? new PageContent(this.route.load, this.scope, this.args) : null
    this.closed = new Promise((resolve) => {
      this.resolve = resolve
    })
  }

  /** Aborts when the page closes: hand it to listeners and requests, ask `isClosed` after a wait. */
  get signal(): AbortSignal {
    return this.life.signal
  }

  get isClosed() {
    return this.life.signal.aborted
  }

  /** null for what can't be opened again: overlays, questions, and pages whose arguments can't be written down. */
  get saved(): SavedPage | null {
    const { id, name, args, kept, person } = this
    if (this.kind !== 'page' || this.route?.isQuestion || !isPlain(args)) return null
    return { id, name, args, kept, person }
  }

  /** Closes this very page, wherever it stands in the stack. */
  close(result?: unknown) {
    this.remove(this, result)
  }

  /**
   * Closes the page after a wait, without a tap. Whoever presses the back key just then means this page: while it
   * leaves the screen the key closes no other one.
   */
  closeItself(result?: unknown) {
    this.takesBack = true
    this.close(result)
  }

  /**
   * What the person has chosen or written here survives a reload: the observable fields of `owner` that the schema
   * names. Answers whether they have just been put back, so that nothing loaded takes their place. Plain data only, and
   * never a password, a code or a card's number: it lies readable in the browser's history.
   */
  keep<Fields extends object>(owner: Waiting<Fields>, schema: Schema<Fields>): boolean {
    const kept = this.kept && read(schema, this.kept)
    if (kept) Object.assign(owner, kept)
    reaction(
      () => read(schema, owner),
      (fields) => {
        if (fields) this.kept = { ...this.kept, ...fields }
      },
      { signal: this.signal },
    )
    return Boolean(kept)
  }

  /**
   * Does something with what a page opened over this one answers. A page that answers after a reload is heard too,
   * which nobody who waits for `nav.to` is.
   */
  onAnswer<N extends RouteName>(name: N, act: (answer: RouteResult<N> & {}) => unknown) {
    this.answers.set(name, act)
  }

  /** For the stack: the page over this one has closed. */
  hear(name: string, answer: unknown) {
    if (answer !== undefined) this.answers.get(name)?.(answer as never)
  }

  /**
   * For work that nothing may come between, such as paying: until it has ended the page takes no tap, isn't left by the
   * back key, and starts no other such work.
   */
  async occupy(work: () => Promise<unknown>) {
    if (this.isBusy) return
    this.isBusy = true
    try {
      await work()
    } finally {
      this.isBusy = false
    }
  }

  /** While `mayLeave` answers false, the back key and the back swipe don't close the page. Gives the undo. */
  guardBack(mayLeave: () => boolean): () => void {
    this.guards.add(mayLeave)
    return () => this.guards.delete(mayLeave)
  }

  get mayLeave() {
    return !this.isBusy && [...this.guards].every((guard) => guard())
  }

  /** For the stack: the entry has left it. */
  end(result: unknown) {
    this.phase = 'leaving'
    this.life.abort()
    this.scope.close()
    this.resolve(result)
  }
}

/** Reads kept data; null if there is none, or if another version of the application has written it. */
function read<Fields>(schema: Schema<Fields>, from: object): Fields | null {
  try {
    return toJS(schema.parse(from))
  } catch {
    return null
  }
}

function isPlain(value: unknown): boolean {
  if (value === null || typeof value !== 'object') return typeof value !== 'function'
  const prototype = Object.getPrototypeOf(value)
  if (!Array.isArray(value) && prototype !== Object.prototype && prototype !== null) return false
  return Object.values(value).every(isPlain)
}
