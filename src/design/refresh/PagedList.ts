import { observable, observableRef, observableShallow } from 'mobx'
import type { LoadOptions } from './Loaded'

interface Page<T> {
  list: T[]
  /** How many items came, with those that were left out because they can't be read. */
  came?: number
  /** Whether more follow, where the server says it. */
  hasMore?: boolean | undefined
}

export type ListPage<T> = T[] | Page<T>

interface PagingOptions<T> {
  /** Where the server doesn't say whether more follow, a page on which fewer items came is the last one. */
  size?: number
  /** Tells items apart that have no `id`. Those without either all show, however much they look alike. */
  idOf?(item: T): unknown
  /** For a list in which an item may come again: leaves out those that mustn't. */
  withoutRepeated?(items: T[]): T[]
}

/**
 * A list that arrives page by page. `reload` supersedes what is still on its way, and the page number moves on only
 * with an answer. `RefreshView` loads it on, and asks again for what failed as `Loaded` does; `LoadedView` shows what
 * stands in place of the first items.
 */
export class PagedList<T> {
  @observableShallow accessor items: T[] = []
  @observable accessor state: 'idle' | 'reloading' | 'loadingMore' | 'failed' = 'idle'
  @observable accessor hasMore = true
  /** True once the first answer has arrived: an empty list is then known to be empty. */
  @observable accessor isLoaded = false
  /** The error of the last load. */
  @observableRef accessor failure: unknown = null
  private asked: [first: number, last: number] = [1, 1]
  private page = 0
  private request = 0

  constructor(
    private readonly fetchPage: (page: number, options: Omit<LoadOptions, 'signal'>) => Promise<ListPage<T>>,
    private readonly options: PagingOptions<T> = {},
  ) {}

  /** A page may hold nothing that can be shown, and more follow. */
  get isEmpty() {
    return this.isLoaded && !this.items.length && !this.hasMore
  }

  /** The items as soon as there are some, or known to be none; null until then. */
  get value(): T[] | null {
    return this.items.length || this.isEmpty ? this.items : null
  }

  /** Answers whether it succeeded; the list keeps what it has until the new first page is there. */
  reload(): Promise<boolean> {
    return this.load([1, 1], this.value === null)
  }

  /** Loads all that is there anew, as one: something in it has changed, and whoever reads further down stays there. */
  renew(): Promise<boolean> {
    return this.load([1, Math.max(1, this.page)])
  }

  /** The next page, unless there is none or a request is on its way. */
  async loadMore(): Promise<boolean> {
    const mayLoad = this.page > 0 && this.hasMore && (this.state === 'idle' || this.state === 'failed')
    return mayLoad ? this.load([this.page + 1, this.page + 1]) : false
  }

  /** Repeats the load that failed, if one did. */
  async retry(): Promise<boolean> {
    return this.state === 'failed' ? this.load(this.asked) : false
  }

  /** These have gone, also at the server: those behind have moved up, and the next page would leave some out. */
  remove(isGone: (item: T) => boolean) {
    this.items = this.items.filter((item) => !isGone(item))
    if (this.page > 0 && this.hasMore) void this.renew()
  }

  /** Empties the list and drops what is on its way. */
  clear() {
    this.request++
    this.page = 0
    this.items = []
    this.state = 'idle'
    this.hasMore = true
    this.isLoaded = false
    this.failure = null
  }

  /**
   * The list itself tells of a failure, by its first page's place or at its end; only who pulls it down is told why.
   */
  private async load(asked: [first: number, last: number], quiet = true): Promise<boolean> {
    const [first, last] = asked
    const request = ++this.request
    this.asked = asked
    this.failure = null
    this.state = first === 1 ? 'reloading' : 'loadingMore'
    try {
      const pages = Array.from({ length: last - first + 1 }, (_, i) => this.fetch(first + i, quiet))
      const answers = await Promise.all(pages)
      if (request !== this.request) return true
      const { list, came = list.length, hasMore } = answers.pop()!
      const before = [...(first === 1 ? [] : this.items), ...answers.flatMap((page) => page.list)]
      const items = this.onceEach([...before, ...list])
      const isFull = came >= (this.options.size ?? 1)
      const hasGrown = !list.length || items.length > this.onceEach(before).length
      const isRepeated = isFull && hasMore === undefined && !hasGrown
      // Some servers answer the last page for ever. Or so many rows are new that these have moved on by a page.
      if (isRepeated && first > 1) return this.load([1, last], quiet)
      // In place: a reel of films that has been given the list sees it grow.
      if (first === 1) this.items = items
      else this.items.splice(0, this.items.length, ...items)
      this.page = last
      this.hasMore = hasMore ?? (isFull && !isRepeated)
      this.isLoaded = true
      this.state = 'idle'
      return true
    } catch (error) {
      if (request === this.request) {
        this.state = 'failed'
        this.failure = error
      }
      console.warn('A page of a list did not arrive:', error)
      return false
    }
  }

  private async fetch(page: number, quiet: boolean): Promise<Page<T>> {
    const answer = await this.fetchPage(page, { quiet, loading: false })
    return Array.isArray(answer) ? { list: answer } : answer
  }

  /** A new item at the server moves the last of a page on to the next one. What came later is the newer state. */
  private onceEach(items: T[]): T[] {
    const { idOf = (item) => Object(item).id, withoutRepeated } = this.options
    if (withoutRepeated) return withoutRepeated(items)
    return [...new Map(items.map((item) => [idOf(item) || item, item])).values()]
  }
}
