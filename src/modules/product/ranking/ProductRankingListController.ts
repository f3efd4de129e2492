import { observable, observableRef, runInAction } from 'mobx'
import { Apis } from '@/api/Apis'
import type { ProductCategoryModel } from '@/api/records/shop/ProductCategoryModel'
import type { SalesRankingModel } from '@/api/records/shop/SalesRankingModel'
import { Newest } from '@/platform/state/Newest'

/** What sells best, category by category. */
export class ProductRankingListController {
  @observableRef accessor categories: ProductCategoryModel[] = []
  /** Whose ranking is shown. A link may name one that has no tab. */
  @observable accessor categoryId: string
  /** null until it has arrived. */
  @observableRef accessor salesRanking: SalesRankingModel | null = null
  @observable accessor hasFailed = false
  private readonly newest = new Newest()

  constructor(categoryId: string) {
    this.categoryId = categoryId
  }

  get tabIndex() {
    return this.categories.findIndex(({ id }) => id === this.categoryId)
  }

  onInit() {
    void this.requestData()
  }

  /** The ranking, and the tabs unless they are there. */
  async requestData() {
    void this.mallCategorySalesRanking(this.categoryId)
    if (this.categories.length) return
    this.categories = await Apis.mallProductHomepageTopCategory({ showJingXuan: false })
  }

  changeTab(index: number) {
    return this.mallCategorySalesRanking(this.categories[index]!.id)
  }

  private async mallCategorySalesRanking(categoryId: string) {
    runInAction(() => {
      this.categoryId = categoryId
      this.salesRanking = null
      this.hasFailed = false
    })
    try {
      const ranking = await this.newest.of(Apis.mallCategorySalesRanking({ categoryId }))
      if (ranking) this.salesRanking = ranking
    } catch {
      this.hasFailed = true
    }
  }
}
