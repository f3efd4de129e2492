import { imEngine, type SearchResultItem } from '@/platform/im_engine'
import { ContentType } from '@/platform/im_engine/codes'
import { needKnownList } from '../records/knownList'
import { PAGE_SIZE } from './CommonSearchController'

/** The conversations in which the keyword was written, each with its newest match. */
export function searchTextMessage(keyword: string, pageIndex: number): Promise<SearchResultItem[]> {
  return needKnownList(async () => {
    const { searchResultItems } = await imEngine.searchMessages({
      keywordList: [keyword],
      messageTypeList: [ContentType.text, ContentType.atText],
      pageIndex,
      count: PAGE_SIZE,
      newestOnly: true,
    })
    return searchResultItems
  })
}
