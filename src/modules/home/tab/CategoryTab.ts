import { computed, observable, reaction, runInAction, when } from 'mobx'
import { Apis } from '@/api/Apis'
import type { CallOptions } from '@/api/Http'
import type { HomeContent } from '@/api/records/home/HomeContent'
import type { ListedProduct } from '@/api/records/shop/ListedProduct'
import { ServerParameters } from '@/core/parameters/ServerParameters'
import { Loaded } from '@/design/refresh/Loaded'
import { PagedList } from '@/design/refresh/PagedList'
import { find } from '@/platform/registry'
import { productCardOf } from './productCardOf'

/** The id of the category with the products that the shop features. */
export const FEATURED = '999'

const PAGE_SIZE = 10

/** One tab of the home page: the parts at its top, and its endless list of products. */
export class CategoryTab {
  /**
   * The chosen group of recommended products, and the chosen group of the list below. Only the featured tab has them.
   */
  @observable accessor recommendIndex = 0
  @observable accessor productGroupIndex = 0
  readonly info: Loaded<HomeContent>
  readonly productList: PagedList<ListedProduct> = new PagedList((page, options) =>
    this.loadProducts(page, options),
  )

  private readonly parameters = find(ServerParameters)
  private isAsked = false

  constructor(
    readonly id: string,
    signal: AbortSignal,
  ) {
    this.info = new Loaded((options) => Apis.mallHomePageInfo({ id }, options), signal)
    reaction(
      () => this.info.value,
      (info) => info && this.take(info),
      { signal },
    )
  }

  get isFeatured() {
    return this.id === FEATURED
  }

  /** Whether the operator advertises a chat group. */
  get hasSpeakGroup() {
    return this.parameters.speakConfig.enable
  }

  get recommendList() {
    return this.info.value?.category?.recommendList ?? []
  }

  /** The products of the chosen group of recommendations. */
  @computed get recommendProducts(): ListedProduct[] {
    return this.recommendList[this.recommendIndex]?.data.map(productCardOf) ?? []
  }

  /** The best-selling products; null if the category has no ranking. */
  get ranking() {
    const rankings = this.info.value?.category?.rankings
    return rankings?.products?.length ? rankings : null
  }

  /** Runs when the tab comes into view. Loads only what isn't there yet. */
  show() {
    if (!this.isAsked || this.info.failure !== null) void this.load()
    else if (!this.productList.isLoaded && this.productList.state === 'failed') void this.productList.reload()
  }

  /** Loads the tab again. What is shown stays until then. Answers whether everything came. */
  async load(): Promise<boolean> {
    this.isAsked = true
    // On the featured tab the answer of `info` tells which product groups there are, so the products can load only
    // after it.
    if (!this.isFeatured) void this.productList.reload()
    if (!(await this.info.reload())) return false
    await when(() => this.productList.state !== 'reloading')
    return this.productList.state !== 'failed'
  }

  changeProductGroup(index: number) {
    this.productGroupIndex = index
    // Clears the list first: products of the former group mustn't show under the new title.
    this.productList.clear()
    void this.productList.reload()
  }

  private take(info: HomeContent) {
    runInAction(() => {
      this.recommendIndex = 0
      if (this.productGroupIndex > 0) this.productList.clear()
      this.productGroupIndex = 0
    })
    if (this.isFeatured || this.productList.state === 'failed') void this.productList.reload()
    if (!info.speakConfig) return
    const { userChatNum, enable, groupID } = info.speakConfig
    this.parameters.speakConfig = { ...this.parameters.speakConfig, userChatNum, enable, groupID }
  }

  private loadProducts(page: number, options: CallOptions) {
    const filter = this.isFeatured
      ? { productGroupId: this.info.value?.productGroups[this.productGroupIndex]?.id }
      : { category1LevelId: this.id }
    return Apis.mallProductPage({ page, size: PAGE_SIZE, ...filter }, options)
  }
}
