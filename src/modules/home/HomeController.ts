import { observable, reaction } from 'mobx'
import { Apis } from '@/api/Apis'
import { HttpFailure } from '@/api/HttpFailure'
import { Loaded } from '@/design/refresh/Loaded'
import { tabNotes } from '@/platform/preferences/tabNotes'
import { CategoryTab, FEATURED } from './tab/CategoryTab'

/** The chosen category, for the case that the phone ends this page while a product covers it. */
const CHOSEN = 'home_category'

/** The home page's category tabs. Each tab loads its own products when it is first shown. */
export class HomeController {
  @observable accessor index = 0
  private readonly life = new AbortController()
  readonly categories = new Loaded(async (options) => {
    const categories = await Apis.mallProductHomepageTopCategory({ showJingXuan: true }, options)
    // There is no home page without a tab, and it isn't the network's fault.
    if (!categories.length) throw HttpFailure.of('unreadable', 0)
    return categories
  }, this.life.signal)
  private readonly tabs = new Map<string, CategoryTab>()

  onInit() {
    reaction(
      () => this.categories.value,
      () => {
        const at = this.categoryList.findIndex(({ id }) => id === this.chosen)
        // Without a choice the first tab opens, whichever the server puts there.
        this.select(Math.max(0, at))
      },
      { signal: this.life.signal },
    )
    void this.load()
  }

  onClose() {
    this.life.abort()
  }

  get categoryList() {
    return this.categories.value ?? []
  }

  /**
   * The products of the tab that will probably open load without waiting for the names of the tabs: usually the featured
   * one is the first.
   */
  load() {
    this.tabOf(this.chosen ?? FEATURED).show()
    return this.categories.reload()
  }

  select(index: number) {
    this.index = index
    const { id } = this.categoryList[index]!
    tabNotes.set(CHOSEN, id)
    this.tabOf(id).show()
  }

  tabOf(categoryId: string): CategoryTab {
    const tab = this.tabs.get(categoryId) ?? new CategoryTab(categoryId, this.life.signal)
    this.tabs.set(categoryId, tab)
    return tab
  }

  private get chosen() {
    return tabNotes.get<string>(CHOSEN)
  }
}
