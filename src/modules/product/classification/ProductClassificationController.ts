import { observable, observableRef, reaction } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { ListedProduct } from '@/api/records/shop/ListedProduct'
import { Loaded } from '@/design/refresh/Loaded'
import { PagedList } from '@/design/refresh/PagedList'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

const PAGE_SIZE = 10
const Choice = z.object({ topTabIndex: z.int(), subTabIndex: z.int() })

/** The shop by category: the sub-categories of the chosen category, and the products of the chosen sub-category. */
export class ProductClassificationController {
  @observable accessor topTabIndex = 0
  @observable accessor subTabIndex = 0
  /**
   * The products of the chosen sub-category; null without one. Each choice has its own list, so that a late answer to
   * an older choice can't get into it.
   */
  @observableRef accessor products: PagedList<ListedProduct> | null = null

  private readonly page = find(OpenPage)
  private readonly top = new Loaded(
    (options) => Apis.mallProductHomepageTopCategory({ showJingXuan: false }, options),
    this.page.signal,
  )
  private readonly sub = new Loaded(
    (options) => Apis.mallProductHomepageSubCategory({ id: this.topCategoryId }, options),
    this.page.signal,
  )

  onInit() {
    const { signal } = this.page
    this.page.keep(this, Choice)
    reaction(
      () => this.top.value,
      (categories) => {
        if (!categories?.length) return this.showProducts()
        if (!categories[this.topTabIndex]) this.topTabIndex = 0
        void this.loadSubCategories()
      },
      { signal },
    )
    reaction(
      () => this.sub.value,
      (categories) => categories && this.changeSubTab(categories[this.subTabIndex] ? this.subTabIndex : 0),
      { signal },
    )
    void this.top.reload()
  }

  get topCategories() {
    return this.top.value ?? []
  }

  get subCategories() {
    return this.sub.value ?? []
  }

  /** What has to load before the user can choose a sub-category: first the categories, then the sub-categories. */
  get categories() {
    return this.top.value ? this.sub : this.top
  }

  changeTab(index: number) {
    this.topTabIndex = index
    this.subTabIndex = 0
    return this.loadSubCategories()
  }

  changeSubTab(index: number) {
    this.subTabIndex = index
    this.showProducts()
  }

  private loadSubCategories() {
    this.products = null
    this.sub.clear()
    return this.sub.reload()
  }

  private get topCategoryId() {
    return this.topCategories[this.topTabIndex]!.id
  }

  /** Shows the products of the chosen sub-category, or no products if there is none. */
  private showProducts() {
    const category2LevelId = this.subCategories[this.subTabIndex]?.id
    this.products = new PagedList(async (page, options) => {
      if (!category2LevelId) return []
      const category1LevelId = this.topCategoryId
      return Apis.mallProductPage({ page, size: PAGE_SIZE, category1LevelId, category2LevelId }, options)
    })
    void this.products.reload()
  }
}
