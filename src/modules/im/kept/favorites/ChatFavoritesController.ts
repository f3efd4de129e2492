import { observable } from 'mobx'
import * as z from 'zod/mini'
import { SearchText } from '@/design/bar/SearchText'
import { ContentType } from '@/platform/im_engine/codes'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import type { FavoriteItem } from './FavoriteItem'
import { FavoriteTab } from './FavoriteTab'
import { favoriteDoubts } from './favoriteDoubts'
import { showFavoriteActionsSheet } from './showFavoriteActionsSheet'

/** The type of each tab. For videos, the server answers pictures too. */
const TYPES = [undefined, ContentType.video, ContentType.voice, ContentType.file]

/** The user's favourites in tabs, one for each kind, and the search in the visible tab. */
export class ChatFavoritesController {
  @observable accessor currentTab = 0
  readonly tabs = TYPES.map((type) => new FavoriteTab(type))

  private readonly page = find(OpenPage)
  readonly search = new SearchText(() => this.load(), this.page.signal)

  onInit() {
    this.page.keep(this, z.object({ currentTab: z.number() }))
    this.page.keep(this.search, z.object({ text: z.string() }))
    this.page.onAnswer('/chat/favorite_detail', ({ deletedId }) => this.remove(deletedId))
    favoriteDoubts.follow(() => {
      for (const { list } of this.tabs) if (list.isLoaded) void list.renew()
    }, this.page.signal)
    this.load()
  }

  onTabChanged(index: number) {
    this.currentTab = index
    this.load()
  }

  async openActions(item: FavoriteItem) {
    if (await showFavoriteActionsSheet(item)) this.remove(item.id)
  }

  private load() {
    this.tabs[this.currentTab]!.show(this.search.keyword)
  }

  private remove(id: string) {
    for (const { list } of this.tabs) list.remove((item) => item.id === id)
  }
}
