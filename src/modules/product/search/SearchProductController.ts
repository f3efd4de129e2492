import { observable, observableRef } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { ListedProduct } from '@/api/records/shop/ListedProduct'
import { SearchHistory } from '@/core/search/SearchHistory'
import { PagedList } from '@/design/refresh/PagedList'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

const PAGE_SIZE = 10

const HOT_KEYWORDS = ['运动鞋', 'T恤', '行李箱', '坚果', '茶叶', '口红', '保温杯', '蓝牙音箱', '连衣裙']

/** The ways to sort the results. The server counts them from 1. */
export const SORT_TYPES = ['全部', '最热', '最新'] as const

const Search = z.object({ text: z.string(), keyword: z.string(), sortType: z.int() })

/** Finds products by a keyword, in a sub-category, or both. */
export class SearchProductController {
  /** The text in the field. The user may have changed it since the search. */
  @observable accessor text = ''
  @observable accessor sortType = 1
  @observableRef accessor hotKeywords = HOT_KEYWORDS
  /**
   * The results; null before the first search. Each search has its own list, so that a late answer to an older search
   * can't get into it.
   */
  @observableRef accessor searchResults: PagedList<ListedProduct> | null = null
  /** The products that are recommended when a search finds nothing. */
  @observableRef accessor recommendProducts: ListedProduct[] = []
  readonly searchHistory = new SearchHistory('search_history')
  /** The text of the last search. */
  @observable accessor keyword = ''
  private readonly page = find(OpenPage)

  constructor(private readonly category2LevelId?: string) {}

  onInit() {
    this.page.keep(this, Search)
    void this.searchData()
  }

  /**
   * Searches for products. Without a keyword and a category the page shows the search history and suggestions again.
   */
  search(text: string) {
    this.text = text
    this.keyword = text.trim()
    if (this.keyword) this.searchHistory.add(this.keyword)
    return this.searchData()
  }

  switchTab(sortType: number) {
    this.sortType = sortType
    return this.searchData()
  }

  refreshRecommendations() {
    const places = new Map(HOT_KEYWORDS.map((word) => [word, Math.random()]))
    this.hotKeywords = HOT_KEYWORDS.toSorted((a, b) => places.get(a)! - places.get(b)!)
  }

  private async searchData() {
    const { keyword, category2LevelId, sortType } = this
    if (!keyword && !category2LevelId) {
      this.searchResults = null
      return
    }
    const filter = { ...(keyword && { nameLike: keyword }), ...(category2LevelId && { category2LevelId }) }
    const results = new PagedList((page, options) =>
      Apis.mallProductPage({ page, size: PAGE_SIZE, ...filter, sortType }, options),
    )
    this.searchResults = results
    await results.reload()
    if (results.isEmpty && !this.recommendProducts.length)
      this.recommendProducts = await Apis.mallProductRecommend({ loading: false })
  }
}
