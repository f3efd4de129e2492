import { computed, observable, observableRef, runInAction } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { type ImEvents, imEngine } from '@/platform/im_engine'
import { ContentType, FIRST_NOTICE, MessageStatus } from '@/platform/im_engine/codes'
import type { Message } from '@/platform/im_engine/records'
import { serverTime } from '@/platform/time/serverTime'
import type { ChatController } from '../ChatController'
import { MessageList } from './MessageList'

const PAGE_SIZE = 15
const PATIENCE_MS = 15_000
/** How many messages a jump looks through at most, and how many it loads at first. */
const JUMP_MESSAGES = 750
const JUMP_STEP = 150

/** What the controller needs from the view of the list. */
export interface MessageListView {
  toEnd(): void
  /** Scrolls to a message of the list, into the middle of the screen. */
  show(clientMsgID: string): void
  /** Loads older messages if the reader is about to see the first one. */
  look(): void
}

/** The messages of an open chat: its history, what arrives and what has been read. */
export class ChatMessageController {
  readonly messageList = new MessageList()

  /** True until the newest messages have been read from the store. */
  @observable accessor isFirstLoad = true
  @observable accessor hasMoreOlder = true
  /** The last attempt to read a page of history has failed. */
  @observable accessor hasLoadFailed = false
  /** The list shows its newest end and stays there when messages come, until the user scrolls away. */
  @observable accessor atNewest = true
  /** While a menu points at a message, the list mustn't move. */
  @observable accessor isHeld = false
  /** How many messages have arrived below the visible part. */
  @observable accessor newMessageCount = 0
  /** The message to which the list has just moved. It lights up for a moment. */
  @observable accessor locatedID: string | null = null
  /** The list has already moved to the message for which the chat was opened. */
  @observable accessor isHitShown = false
  view: MessageListView | null = null

  /** What is being read. Two readings at a time would leave a gap between their messages. */
  @observableRef private accessor loading: Promise<void> | null = null

  constructor(
    private readonly chat: ChatController,
    /** The message for which the chat was opened, for example a search result. */
    private readonly searchMessage?: Message,
  ) {}

  onInit() {
    void this.load()
  }

  /** Opening and closing the chat both mark its messages as read. */
  onReady() {
    this.clearUnreadCount()
  }

  onClose() {
    this.clearUnreadCount()
  }

  // ---- history ----

  @computed get isInitialLoading() {
    return this.isFirstLoad && !this.hasLoadFailed && this.messageList.length === 0
  }

  get isLoadingOlder() {
    return this.loading !== null
  }

  /** Reads the newest page, or the next older one. Then shows the message for which the chat was opened. */
  async load() {
    await this.loadOlder()
    const { searchMessage } = this
    if (!searchMessage || this.isHitShown || this.isFirstLoad) return
    this.isHitShown = true
    await this.chat.onPosition(searchMessage)
  }

  /** Adds the next older page. If one is being read already, waits for that one. */
  loadOlder(count = PAGE_SIZE): Promise<void> {
    this.loading ??= this.readOlder(count).finally(() => {
      this.loading = null
    })
    return this.loading
  }

  private async readOlder(count: number) {
    if (!this.hasMoreOlder) return
    this.hasLoadFailed = false
    try {
      const page = await this.readHistory(count, this.isFirstLoad ? undefined : this.messageList.all[0])
      runInAction(() => {
        this.messageList.prepend(page.messageList)
        this.hasMoreOlder = !page.isEnd
        this.isFirstLoad = false
      })
    } catch (error) {
      console.warn('Reading the history of a chat:', error)
      this.hasLoadFailed = true
    }
  }

  private async readHistory(count: number, startMsg?: Message) {
    const { conversationID } = this.chat.conversationInfo
    let timer: ReturnType<typeof setTimeout>
    const timeout = new Promise<never>((_, reject) => {
      timer = setTimeout(() => reject(new Error('No answer from the store')), PATIENCE_MS)
    })
    const answer = imEngine.getHistory({ conversationID, startMsg, count })
    const page = await Promise.race([answer, timeout]).finally(() => clearTimeout(timer))
    void this.chat.people.recall(page.messageList)
    return page
  }

  /** The store was emptied and filled again. */
  async reload() {
    while (this.loading) await this.loading
    this.loading = this.readAnew()
      .catch((error) => console.warn('Reading a chat anew:', error))
      .finally(() => {
        this.loading = null
      })
    await this.loading
    // Whoever has scrolled back meanwhile stands at the first message of a half-filled store. Now there are older ones.
    this.view?.look()
  }

  /** Messages that are being sent, or arrive meanwhile, stay; those that the user deletes meanwhile don't come back. */
  private async readAnew() {
    const known = new Set(this.messageList.all)
    const page = await this.readHistory(Math.max(PAGE_SIZE, this.messageList.length))
    const stored = new Set(page.messageList.map(({ clientMsgID }) => clientMsgID))
    const deleted = new Set(
      [...known].flatMap(({ clientMsgID }) => (this.messageList.has(clientMsgID) ? [] : clientMsgID)),
    )
    runInAction(() => {
      this.messageList.keep(
        (message) =>
          stored.has(message.clientMsgID) || message.status !== MessageStatus.sent || !known.has(message),
      )
      for (const message of page.messageList)
        if (!deleted.has(message.clientMsgID)) this.messageList.add(message)
      this.hasMoreOlder = !page.isEnd
      this.isFirstLoad = false
    })
  }

  /** Scrolls to a message of this chat, even if it is some pages back. */
  async onPosition({ clientMsgID }: Pick<Message, 'clientMsgID'>, reach = JUMP_MESSAGES) {
    if (!clientMsgID) return
    if (!this.messageList.has(clientMsgID))
      await whileLoading(() => this.loadUntil(clientMsgID, reach), { text: '定位中...' })
    if (this.chat.signal.aborted) return
    if (!this.messageList.has(clientMsgID)) return toast('未找到该引用消息')
    this.locatedID = clientMsgID
    this.view?.show(clientMsgID)
  }

  private async loadUntil(clientMsgID: string, reach: number) {
    const limit = this.messageList.length + reach
    await this.loading
    while (
      !this.messageList.has(clientMsgID) &&
      this.hasMoreOlder &&
      !this.hasLoadFailed &&
      this.messageList.length < limit &&
      !this.chat.signal.aborted
    ) {
      // The further back the message is, the more is loaded at once.
      await this.loadOlder(Math.max(JUMP_STEP, this.messageList.length - JUMP_MESSAGES))
    }
  }

  // ---- arriving ----

  /** A message has arrived in this chat, or the result of sending one. */
  receive(message: Message) {
    if (this.messageList.has(message.clientMsgID)) return this.messageList.settle(message)
    if (message.sendID !== imEngine.userID && !this.atNewest) this.newMessageCount++
    this.messageList.add(message)
  }

  /** Shows a message that another page has sent into this chat. */
  insertExternalMessage(message: Message) {
    if (this.messageList.has(message.clientMsgID)) return
    this.messageList.add(message)
    this.scrollBottom()
  }

  scrollBottom() {
    this.reachNewest()
    this.view?.toEnd()
  }

  /** The user sees the newest message. */
  reachNewest() {
    this.atNewest = true
    this.newMessageCount = 0
  }

  // ---- reading ----

  /** A message is wholly visible, or fills the screen. That marks the whole conversation as read. */
  markMessageAsRead(message: Message) {
    if (!isUnread(message)) return
    // Seeing isn't enough for notices, nor for voices, which have to be heard.
    if (message.contentType >= FIRST_NOTICE || message.contentType === ContentType.voice) return
    this.markConversationAsRead()
    const hasReadTime = serverTime.now
    runInAction(() => {
      for (const { clientMsgID } of this.messageList.all.filter(isUnread))
        this.messageList.patch(clientMsgID, { isRead: true, hasReadTime })
    })
  }

  /** The other person has read messages of this user. */
  onRead({ userID, msgIDList }: ImEvents['messagesRead']) {
    if (userID !== this.chat.conversationInfo.userID) return
    const hasReadTime = serverTime.now
    runInAction(() => {
      for (const id of msgIDList) this.messageList.patch(id, { isRead: true, hasReadTime })
    })
  }

  clearUnreadCount() {
    if (this.chat.conversationInfo.unreadCount > 0) this.markConversationAsRead()
  }

  private markConversationAsRead() {
    imEngine
      .markAsRead(this.chat.conversationInfo.conversationID)
      .catch((error) => console.warn('Marking a chat as read:', error))
  }
}

const isUnread = ({ isRead, sendID }: Message) => !isRead && sendID !== imEngine.userID
