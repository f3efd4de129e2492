import { observable } from 'mobx'
import * as z from 'zod/mini'
import type { PagedList } from '@/design/refresh/PagedList'
import { imEngine } from '@/platform/im_engine'
import { OpenPage } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'

export const PAGE_SIZE = 20

/**
 * What the search pages share. A search starts with the button or the keyboard's key, not with each letter; it asks
 * this device only.
 */
export abstract class CommonSearchController implements Lifecycle {
  /** As it stands in the field. */
  @observable accessor text: string
  /** What the hits on the page were found for. */
  @observable accessor keyword: string
  /** The newest search wins in each of them. */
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
