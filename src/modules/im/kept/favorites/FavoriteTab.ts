import * as z from 'zod/mini'
import { Apis } from '@/api/Apis'
import { PagedList } from '@/design/refresh/PagedList'
import type { FavoriteItem } from './FavoriteItem'
import { favoriteItemOf } from './favoriteItemOf'
import { BookmarkPageData } from './KeptFavorite'

const PAGE_SIZE = 10

/** The favourites of one kind. */
export class FavoriteTab {
  readonly list = new PagedList<FavoriteItem>(
    async (page, options) => {
      const query = {
        size: PAGE_SIZE,
        page,
        bookmarkType: this.bookmarkType,
        content: this.keyword || undefined,
      }
      const { list, came, total } = z.parse(BookmarkPageData, await Apis.userBookmarkPage(query, options))
      const hasMore = total === null ? undefined : page * PAGE_SIZE < total
      return { list: list.map(favoriteItemOf), came, hasMore }
    },
    { size: PAGE_SIZE },
  )
  /** The keyword of the loaded favourites; null until the tab has been shown. */
  private keyword: string | null = null

  /** Without `bookmarkType`, the tab holds favourites of all kinds. */
  constructor(private readonly bookmarkType?: number) {}

  /** Loads the favourites for this keyword, unless they are here already. */
  show(keyword: string) {
    if (keyword === this.keyword && this.list.state !== 'failed') return
    this.keyword = keyword
    void this.list.reload()
  }
}
