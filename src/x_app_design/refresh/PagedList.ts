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

  get isEmpty() {
    return this.isLoaded && !this.items.length
  }

  /** Answers whether it succeeded; the list keeps what it has until the new first page is there. */
  reload(): Promise<boolean> {
    return this.load(1)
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

  private async load(page: number): Promise<boolean> {
    const request = ++this.request
    this.state = page === 1 ? 'reloading' : 'loadingMore'
    try {
      const answer = await this.fetchPage(page)
      if (request !== this.request) return true
      const { list, hasMore } = Array.isArray(answer)
        ? { list: answer, hasMore: answer.length >= this.size }
        : answer
      if (page === 1) this.items = list
      else this.items.push(...list)
      this.page = page
      this.hasMore = hasMore
      this.isLoaded = true
      this.state = 'idle'
      return true
    } catch (error) {
      if (request === this.request) this.state = 'failed'
      console.warn('A page of a list did not arrive:', error)
      return false
    }
  }
}
