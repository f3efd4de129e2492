import { PagedList } from '@/design/refresh/PagedList'
import { imEngine } from '@/platform/im_engine'
import type { Message } from '@/platform/im_engine/records'
import type { RouteArgs } from '@/platform/navigation'
import { CommonSearchController, PAGE_SIZE } from '../CommonSearchController'

/** All messages of one conversation that contain the keyword, newest first. */
export class ConversationMessageSearchController extends CommonSearchController {
  readonly conversationID: string
  readonly conversationName: string
  readonly messages = new PagedList<Message>((page) => this.findMessages(page), {
    size: PAGE_SIZE,
    idOf: ({ clientMsgID }) => clientMsgID,
  })
  protected readonly lists = [this.messages]

  constructor({ conversationID, keyword, showName }: RouteArgs<'/conversation_message_search'>) {
    super(keyword)
    this.conversationID = conversationID
    this.conversationName = showName
  }

  /** If the field is emptied, the results stay until the next search. */
  override setText(text: string) {
    this.text = text
  }

  private async findMessages(pageIndex: number): Promise<Message[]> {
    const { searchResultItems } = await imEngine.searchMessages({
      conversationID: this.conversationID,
      keywordList: [this.keyword],
      pageIndex,
      count: PAGE_SIZE,
    })
    return searchResultItems.flatMap(({ messageList }) => messageList)
  }
}
