import { observable } from 'mobx'
import * as z from 'zod/mini'
import type { PagedList } from '@/design/refresh/PagedList'
import { imEngine } from '@/platform/im_engine'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

export const PAGE_SIZE = 20
/** How many results of each kind are shown where all kinds are. */
export const PREVIEWED = 3

/** What the search pages have in common. They search this device only, at a tap on the button and not while typing. */
export abstract class CommonSearchController implements Lifecycle {
  /** The text in the field. */
  @observable accessor text: string
  /** The keyword of the results on the page. */
  @observable accessor keyword: string
  /** The lists of results. Each drops the answer to an older search. */
  protected abstract readonly lists: PagedList<unknown>[]

  constructor(keyword = '') {
    this.text = keyword
    this.keyword = keyword.trim()
  }

  onInit() {
    find(OpenPage).keep(this, z.object({ text: z.string(), keyword: z.string() }))
    imEngine.prepareSearch().catch((error) => console.warn('Preparing a search:', error))
    if (this.keyword) this.load()
  }

  setText(text: string) {
    this.text = text
    if (!text.trim()) this.clearList()
  }

  search() {
    this.keyword = this.text.trim()
    if (this.keyword) this.load()
    else this.clearList()
  }

  protected clearList() {
    this.keyword = ''
    for (const list of this.lists) list.clear()
  }

  private load() {
    for (const list of this.lists) void list.reload()
  }
}
