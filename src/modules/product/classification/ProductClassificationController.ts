import { observable, observableRef, runInAction } from 'mobx'
import { Apis } from '@/api/Apis'
import type { ProductCategoryModel } from '@/api/records/shop/ProductCategoryModel'
import type { ProductListVO } from '@/api/records/shop/ProductListVO'
import { Newest } from '@/platform/state/Newest'
import { type ListPage, PagedList } from '@/x_app_design/refresh/PagedList'

const PAGE_SIZE = 10

/** The shop by category: of the chosen one the sub-categories, of the chosen one of these the products. */
export class ProductClassificationController {
  @observableRef accessor topCategories: ProductCategoryModel[] = []
  @observable accessor topTabIndex = 0
  @observableRef accessor subCategories: ProductCategoryModel[] = []
  @observable accessor subTabIndex = 0
  /** Each choice has a list of its own, where no late answer to another can get in. null until one is made. */
  @observableRef accessor products: PagedList<ProductListVO> | null = null
  /** Categories didn't arrive. */
  @observable accessor hasFailed = false
  private readonly newest = new Newest()

  onInit() {
    void this.requestData()
  }

  async requestData() {
    this.hasFailed = false
    try {
      this.topCategories = await Apis.mallProductHomepageTopCategory({ showJingXuan: false })
    } catch {
      this.hasFailed = true
      return
    }
    if (this.topCategories.length) await this.changeTab(0)
    else this.show(async () => [])
  }

  async changeTab(index: number) {
    runInAction(() => {
      this.topTabIndex = index
      this.subTabIndex = 0
      this.subCategories = []
      this.products = null
      this.hasFailed = false
    })
    const { id } = this.topCategories[index]!
    try {
      const categories = await this.newest.of(Apis.mallProductHomepageSubCategory({ id }))
      if (!categories) return
      this.subCategories = categories
    } catch {
      this.hasFailed = true
      return
    }
    if (this.subCategories.length) this.changeSubTab(0)
    else this.show(async () => [])
  }

  changeSubTab(index: number) {
    this.subTabIndex = index
    const category1LevelId = this.topCategories[this.topTabIndex]!.id
    const category2LevelId = this.subCategories[index]!.id
    this.show((page) => Apis.mallProductPage({ page, size: PAGE_SIZE, category1LevelId, category2LevelId }))
  }

  /** Asks again for what didn't arrive. */
  retry() {
    if (!this.topCategories.length) void this.requestData()
    else if (!this.products) void this.changeTab(this.topTabIndex)
    else void this.products.reload()
  }

  private show(fetchPage: (page: number) => Promise<ListPage<ProductListVO>>) {
    this.products = new PagedList(fetchPage)
    void this.products.reload()
  }
}
