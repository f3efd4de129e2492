import { observable, reaction } from 'mobx'
import * as z from 'zod/mini'
import { PagedList } from '@/design/refresh/PagedList'
import { retries } from '@/design/refresh/retries'
import { ConversationController } from '@/modules/im/records/conversations/ConversationController'
import { needKnownList } from '@/modules/im/records/knownList'
import { imEngine, type SearchResultItem } from '@/platform/im_engine'
import { ContentType } from '@/platform/im_engine/codes'
import type { FriendInfo, GroupInfo, Message } from '@/platform/im_engine/records'
import { OpenPage } from '@/platform/navigation'
import { find } from '@/platform/registry'
import { CommonSearchController, PAGE_SIZE, PREVIEWED } from '../CommonSearchController'
import { isGroupChatHistory } from '../chatHistoryKinds'
import { searchTextMessage } from '../searchTextMessage'

export interface FileHit {
  conversationID: string
  message: Message
}

/** Searches friends, groups, messages and files at the same time. */
export class GlobalSearchController extends CommonSearchController {
  /** The index of the chosen tab. */
  @observable accessor index = 0
  readonly contacts = new PagedList<FriendInfo>(() => whole(() => imEngine.searchFriends([this.keyword])))
  readonly groups = new PagedList<GroupInfo>(() => whole(() => imEngine.searchGroups([this.keyword])))
  readonly chats = new PagedList<SearchResultItem>((page) => searchTextMessage(this.keyword, page), {
    size: PAGE_SIZE,
    idOf: ({ conversationID }) => conversationID,
  })
  readonly files = new PagedList<FileHit>((page) => needKnownList(() => this.searchFileMessage(page)), {
    size: PAGE_SIZE,
    idOf: ({ message }) => message.clientMsgID,
  })
  protected readonly lists = [this.contacts, this.groups, this.chats, this.files]
  private readonly conversations = find(ConversationController)

  override onInit() {
    super.onInit()
    const page = find(OpenPage)
    page.keep(this, z.object({ index: z.number() }))
    const retry = () => {
      for (const list of this.lists) void list.retry()
    }
    retries.follow(retry, page.signal)
    // A page of chats may be full of friends, with groups behind them.
    reaction(
      () => this.chats.state === 'idle' && this.chats.hasMore && this.chats.isLoaded && !this.isPreviewFull,
      (lacksSome) => lacksSome && this.chats.loadMore(),
      { signal: page.signal },
    )
  }

  /** Of friends and of groups, there are as many chats as the preview shows, and one more, which offers the rest. */
  private get isPreviewFull() {
    const groups = this.chats.items.filter(isGroupChatHistory).length
    return Math.min(groups, this.chats.items.length - groups) > PREVIEWED
  }

  openContact({ userID }: FriendInfo) {
    return this.conversations.toChat({ userID, offUntilHome: false })
  }

  openGroup({ groupID }: GroupInfo) {
    return this.conversations.toChat({ groupID, offUntilHome: false })
  }

  private async searchFileMessage(pageIndex: number): Promise<FileHit[]> {
    const { searchResultItems } = await imEngine.searchMessages({
      keywordList: [this.keyword],
      messageTypeList: [ContentType.file],
      pageIndex,
      count: PAGE_SIZE,
    })
    return searchResultItems.flatMap(({ conversationID, messageList }) =>
      messageList.map((message) => ({ conversationID, message })),
    )
  }
}

/** Friends and groups are found in one page. */
const whole = async <T>(search: () => Promise<T[]>) => ({ list: await needKnownList(search), hasMore: false })
