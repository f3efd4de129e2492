import { observable, observableShallow } from 'mobx'

/** A page of a list, or the page with word on whether more follow. */
export type ListPage<T> = T[] | { list: T[]; hasMore: boolean }

/**
 * A list that arrives page by page. `reload` supersedes what is still on its way, the page number moves on only with
 * an answer, and the list ends with the first page that has fewer than `size` items.
 */
export class PagedList<T> {
  @observableShallow accessor items: T[] = []
  @observable accessor state: 'idle' | 'reloading' | 'loadingMore' | 'failed' = 'idle'
  @observable accessor hasMore = true
  /** The first answer is there, so that an empty list is known to be empty. */
  @observable accessor isLoaded = false
  private page = 0
  private request = 0

  constructor(
    private readonly fetchPage: (page: number) => Promise<ListPage<T>>,
    private readonly size = 1,
  ) {}

  /** Whether there is anything isn't known yet. */
  get isFirstLoad() {
    return !this.isLoaded && this.state === 'reloading'
  }

  /** A page may hold nothing that can be shown, and more follow. */
  get isEmpty() {
    return this.isLoaded && !this.items.length && !this.hasMore
  }

  /** Answers whether it succeeded; the list keeps what it has until the new first page is there. */
  reload(): Promise<boolean> {
    return this.load(1)
  }

  /** Loads all that is there anew, as one: something in it has changed, and whoever reads further down stays there. */
  renew(): Promise<boolean> {
    return this.load(1, Math.max(1, this.page))
  }

  /** The next page, unless there is none or a request is on its way. */
  async loadMore(): Promise<boolean> {
    const mayLoad = this.page > 0 && this.hasMore && (this.state === 'idle' || this.state === 'failed')
    return mayLoad ? this.load(this.page + 1) : false
  }

  /** Empties the list and drops what is on its way. */
  clear() {
    this.request++
    this.page = 0
    this.items = []
    this.state = 'idle'
    this.hasMore = true
    this.isLoaded = false
  }

  private async load(first: number, last = first): Promise<boolean> {
    const request = ++this.request
    this.state = first === 1 ? 'reloading' : 'loadingMore'
    try {
      const pages = Array.from({ length: last - first + 1 }, (_, i) => this.fetch(first + i))
      const answers = await Promise.all(pages)
      if (request !== this.request) return true
      const items = answers.flatMap(({ list }) => list)
      if (first === 1) this.items = items
      else this.items.push(...items)
      this.page = last
      this.hasMore = answers.at(-1)!.hasMore
      this.isLoaded = true
      this.state = 'idle'
      return true
    } catch (error) {
      if (request === this.request) this.state = 'failed'
      console.warn('A page of a list did not arrive:', error)
      return false
    }
  }

  private async fetch(page: number) {
    const answer = await this.fetchPage(page)
    return Array.isArray(answer) ? { list: answer, hasMore: answer.length >= this.size } : answer
  }
}
