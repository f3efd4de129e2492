import { observable } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { Loaded } from '@/design/refresh/Loaded'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

/** The products that sell best, by category. */
export class ProductRankingListController {
  /** The category whose ranking is shown. A link may open one that has no tab. */
  @observable accessor categoryId: string
  private readonly page = find(OpenPage)
  readonly tabs = new Loaded(
    (options) => Apis.mallProductHomepageTopCategory({ showJingXuan: false }, options),
    this.page.signal,
  )
  readonly salesRanking = new Loaded(
    (options) => Apis.mallCategorySalesRanking({ categoryId: this.categoryId }, options),
    this.page.signal,
  )

  constructor(categoryId: string) {
    this.categoryId = categoryId
  }

  get categories() {
    return this.tabs.value ?? []
  }

  get tabIndex() {
    return this.categories.findIndex(({ id }) => id === this.categoryId)
  }

  onInit() {
    this.page.keep(this, z.object({ categoryId: z.string() }))
    void this.load()
  }

  /** Loads the ranking, and the tabs if they aren't there yet. */
  load() {
    void this.salesRanking.reload()
    if (!this.categories.length) void this.tabs.reload()
  }

  changeTab(index: number) {
    this.categoryId = this.categories[index]!.id
    this.salesRanking.clear()
    return this.salesRanking.reload()
  }
}
