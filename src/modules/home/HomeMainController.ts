import { observable, observableRef, reaction } from 'mobx'
import { Apis } from '@/api/Apis'
import type { ProductCategoryModel } from '@/api/records/shop/ProductCategoryModel'
import { connectivity } from '@/platform/connectivity/connectivity'
import { FEATURED, HomeService } from './tab/HomeService'

/** The home page: its category tabs, each with its own goods that load when it is first shown. */
export class HomeMainController {
  @observableRef accessor categoryList: ProductCategoryModel[] = []
  @observable accessor index = 0
  /** The tabs didn't arrive, or there is no network to ask for them. */
  @observable accessor hasFailed = false

  private readonly services = new Map<string, HomeService>()
  private readonly life = new AbortController()
  private isLoading = false

  onInit() {
    reaction(
      () => connectivity.type,
      () => this.requestData(),
      { signal: this.life.signal, fireImmediately: true },
    )
  }

  onClose() {
    this.life.abort()
  }

  /** What is missing of the tabs and of the one that is shown. */
  async requestData() {
    if (!connectivity.isOnline) {
      this.hasFailed = true
      return
    }
    // As a rule the featured tab is the first: its goods needn't wait for the names of the others.
    this.serviceOf(this.categoryList[this.index]?.id ?? FEATURED).show()
    if (this.categoryList.length || this.isLoading) return
    this.isLoading = true
    this.hasFailed = false
    try {
      this.categoryList = await Apis.mallProductHomepageTopCategory({ showJingXuan: true })
      if (this.categoryList.length) this.select(0)
      else this.hasFailed = true
    } catch {
      this.hasFailed = true
    } finally {
      this.isLoading = false
    }
  }

  select(index: number) {
    this.index = index
    this.serviceOf(this.categoryList[index]!.id).show()
  }

  serviceOf(categoryId: string): HomeService {
    const service = this.services.get(categoryId) ?? new HomeService(categoryId)
    this.services.set(categoryId, service)
    return service
  }
}
