import { observable, observableRef } from 'mobx'
import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import type { Episode } from '@/api/records/drama/Episode'
import { SearchHistory } from '@/core/search/SearchHistory'
import { LoginSession } from '@/core/session/LoginSession'
import { PagedList } from '@/design/refresh/PagedList'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'

const PAGE_SIZE = 5

/** Finds dramas by their title. */
export class DramaSearchController {
  /** The text in the field. The user may have changed it since the search. */
  @observable accessor text = ''
  /** The text of the last search; null before the first one. */
  @observable accessor query: string | null = null
  /** Each search has its own list, so that a late answer to an older search can't get into it. */
  @observableRef accessor searchResults: PagedList<Episode> | null = null
  readonly searchHistory = new SearchHistory('drama_search_history')
  private readonly page = find(OpenPage)
  private readonly session = find(LoginSession)

  onInit() {
    this.page.keep(this, z.object({ text: z.string(), query: z.nullable(z.string()) }))
    if (this.query !== null) void this.searchData(this.query)
  }

  /** Searches for dramas. An empty text finds all of them. */
  search(text: string) {
    this.text = text
    this.query = text.trim()
    if (this.query) this.searchHistory.add(this.query)
    return this.searchData(this.query)
  }

  private searchData(title: string) {
    this.searchResults = new PagedList((page, options) => {
      const userId = this.session.userInfo?.id ?? null
      return Apis.dramaInfoPageDramaV4({ page, size: PAGE_SIZE, title, userId }, options)
    })
    return this.searchResults.reload()
  }
}
