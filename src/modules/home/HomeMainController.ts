import { observable, reaction } from 'mobx'
import { Apis } from '@/api/Apis'
import { Loaded } from '@/design/refresh/Loaded'
import { FEATURED, HomeService } from './tab/HomeService'

/** The home page's category tabs. Each tab loads its own products when it is first shown. */
export class HomeMainController {
  @observable accessor index = 0
  private readonly life = new AbortController()
  readonly categories = new Loaded(async (options) => {
    const categories = await Apis.mallProductHomepageTopCategory({ showJingXuan: true }, options)
    if (!categories.length) throw new Error('A home page without a tab')
    return categories
  }, this.life.signal)
  private readonly services = new Map<string, HomeService>()

  onInit() {
    reaction(
      () => this.categories.value,
      () => this.select(0),
      { signal: this.life.signal },
    )
    void this.requestData()
  }

  onClose() {
    this.life.abort()
  }

  get categoryList() {
    return this.categories.value ?? []
  }

  /**
   * The featured tab is usually the first one, so its products load without waiting for the names of the other tabs.
   */
  requestData() {
    this.serviceOf(FEATURED).show()
    return this.categories.reload()
  }

  select(index: number) {
    this.index = index
    this.serviceOf(this.categoryList[index]!.id).show()
  }

  serviceOf(categoryId: string): HomeService {
    const service = this.services.get(categoryId) ?? new HomeService(categoryId, this.life.signal)
    this.services.set(categoryId, service)
    return service
  }
}
