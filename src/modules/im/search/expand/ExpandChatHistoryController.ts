import { PagedList } from '@/design/refresh/PagedList'
import type { SearchResultItem } from '@/platform/im_engine'
import type { RouteArgs } from '@/platform/navigation'
import { CommonSearchController, PAGE_SIZE } from '../CommonSearchController'
import { isGroupChatHistory } from '../chatHistoryKinds'
import { searchTextMessage } from '../searchTextMessage'

/** All chats with one person in which the keyword was written, or all groups. */
export class ExpandChatHistoryController extends CommonSearchController {
  readonly isGroupFilter: boolean
  readonly chats = new PagedList<SearchResultItem>((page) => this.findChats(page), {
    idOf: ({ conversationID }) => conversationID,
  })
  protected readonly lists = [this.chats]

  constructor({ defaultSearchKey, isGroupFilter }: RouteArgs<'/expand_chat_history'>) {
    super(defaultSearchKey)
    this.isGroupFilter = isGroupFilter
  }

  /** The search answers both kinds in one page, so a page may contain none of the wanted kind. */
  private async findChats(pageIndex: number) {
    const found = await searchTextMessage(this.keyword, pageIndex)
    return {
      list: found.filter((item) => isGroupChatHistory(item) === this.isGroupFilter),
      hasMore: found.length >= PAGE_SIZE,
    }
  }
}
