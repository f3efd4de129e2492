import { computed, observable } from 'mobx'
import * as z from 'zod/mini'
import { openChats } from '@/core/messaging/openChats'
import { Loaded } from '@/design/refresh/Loaded'
import { dayKey } from '@/modules/im/messages/time/dayKey'
import { imEngine } from '@/platform/im_engine'
import { ContentType } from '@/platform/im_engine/codes'
import type { ConversationInfo, Message } from '@/platform/im_engine/records'
import { nav, OpenPage, type RouteArgs } from '@/platform/navigation'
import { find, type Lifecycle } from '@/platform/registry'
import { jumpToMessage } from '../jumpToMessage'

/** The types of messages that are listed without a keyword. */
const LISTED = [ContentType.text, ContentType.picture, ContentType.video, ContentType.file]
const MAX_MESSAGES = 500

/** The messages of one conversation, by kind and by day. With a keyword, it searches after each letter. */
export class ChatHistoryController implements Lifecycle {
  readonly conversationInfo: ConversationInfo
  @observable accessor isSearching = false
  @observable accessor text = ''
  @observable accessor tabIndex = 0
  private readonly page = find(OpenPage)
  /** Newest first. */
  readonly messages = new Loaded(() => this.search(), this.page.signal)

  constructor({ conversationInfo }: RouteArgs<'/chat/history'>) {
    this.conversationInfo = conversationInfo
  }

  onInit() {
    this.page.keep(this, z.object({ isSearching: z.boolean(), text: z.string(), tabIndex: z.number() }))
    void this.messages.reload()
  }

  @computed get files(): Message[] {
    return this.ofKind(ContentType.file)
  }

  @computed get media(): Message[] {
    return this.ofKind(ContentType.picture, ContentType.video)
  }

  @computed get newestOfDay(): Map<string, Message> {
    const oldestFirst = this.messages.value?.toReversed() ?? []
    return new Map(oldestFirst.map((message) => [dayKey(message.sendTime), message]))
  }

  setText(text: string) {
    this.text = text
    void this.messages.reload()
  }

  cancelSearch() {
    this.isSearching = false
    this.setText('')
  }

  /** Goes back to the chat from which this page was opened, and shows the message there. */
  async locateMessage(message: Message) {
    const { conversationID } = this.conversationInfo
    const chat = openChats.findLast((open) => open.conversationInfo.conversationID === conversationID)
    if (!chat) return jumpToMessage(conversationID, message)
    nav.backTo('/chat')
    await chat.onPosition(message)
  }

  private ofKind(...types: number[]): Message[] {
    return (this.messages.value ?? []).filter(({ contentType }) => types.includes(contentType))
  }

  private async search(): Promise<Message[]> {
    const keyword = this.text.trim()
    const { searchResultItems } = await imEngine.searchMessages({
      conversationID: this.conversationInfo.conversationID,
      keywordList: keyword ? [keyword] : [],
      messageTypeList: keyword ? [] : LISTED,
      pageIndex: 1,
      count: MAX_MESSAGES,
    })
    return searchResultItems.flatMap(({ messageList }) => messageList)
  }
}
