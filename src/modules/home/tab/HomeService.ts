import { computed, observable, observableRef, runInAction } from 'mobx'
import { Apis } from '@/api/Apis'
import type { MallHomePageInfoVO } from '@/api/records/home/MallHomePageInfoVO'
import type { ProductListVO } from '@/api/records/shop/ProductListVO'
import { ServerParameters } from '@/core/parameters/ServerParameters'
import { find } from '@/platform/registry'
import { Newest } from '@/platform/state/Newest'
import { PagedList } from '@/x_app_design/refresh/PagedList'
import { productCardOf } from './productCardOf'

/** The category that holds what the shop features. */
export const FEATURED = '999'

const PAGE_SIZE = 10

/** One tab of the home page: what stands at its top, and its endless products. */
export class HomeService {
  /** null until it has arrived: the tab is drawn as a skeleton. */
  @observableRef accessor homePageInfo: MallHomePageInfoVO | null = null
  @observable accessor hasFailed = false
  /** The recommend group and the product group that are chosen on the featured tab. */
  @observable accessor activityIndex = 0
  @observable accessor productGroupIndex = 0
  readonly productList: PagedList<ProductListVO> = new PagedList((page) => this.mallProductPage(page))

  private readonly parameters = find(ServerParameters)
  private readonly newest = new Newest()
  private isAsked = false

  constructor(readonly id: string) {}

  get isSelectedProductPage() {
    return this.id === FEATURED
  }

  get recommendList() {
    return this.homePageInfo?.category?.recommendList ?? []
  }

  /** Of the chosen recommend group. */
  @computed get recommendProducts(): ProductListVO[] {
    return this.recommendList[this.activityIndex]?.data.map(productCardOf) ?? []
  }

  /** null where nothing is ranked. */
  get ranking() {
    const rankings = this.homePageInfo?.category?.rankings
    return rankings?.products?.length ? rankings : null
  }

  /** For a tab that comes into view: asks only for what isn't there. */
  show() {
    if (!this.isAsked || this.hasFailed) void this.requestData()
    else if (!this.productList.isLoaded && this.productList.state === 'failed') void this.productList.reload()
  }

  /** Answers whether everything came. What is shown stays until then. */
  async requestData(): Promise<boolean> {
    this.isAsked = true
    this.hasFailed = false
    // The groups of the featured products come with the page.
    const products = this.isSelectedProductPage ? null : this.productList.reload()
    try {
      const info = await this.newest.of(Apis.mallHomePageInfo({ id: this.id }))
      if (!info) return true
      this.take(info)
    } catch {
      this.hasFailed = true
      return false
    }
    return products ?? this.productList.reload()
  }

  changeProductGroup(index: number) {
    this.productGroupIndex = index
    // The goods of one group never stand under the title of another.
    this.productList.clear()
    void this.productList.reload()
  }

  private take(info: MallHomePageInfoVO) {
    runInAction(() => {
      this.homePageInfo = info
      this.activityIndex = 0
      if (this.productGroupIndex > 0) this.productList.clear()
      this.productGroupIndex = 0
    })
    if (!info.speakConfig) return
    const { userChatNum, enable, groupID } = info.speakConfig
    this.parameters.speakConfig = { ...this.parameters.speakConfig, userChatNum, enable, groupID }
  }

  private mallProductPage(page: number) {
    const filter = this.isSelectedProductPage
      ? { productGroupId: this.homePageInfo?.productGroups[this.productGroupIndex]?.id }
      : { category1LevelId: this.id }
    return Apis.mallProductPage({ page, size: PAGE_SIZE, ...filter })
  }
}
