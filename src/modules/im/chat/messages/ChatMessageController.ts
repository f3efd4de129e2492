import { computed, observable, observableRef, runInAction } from 'mobx'
import { toast } from '@/design/overlay/feedback'
import { whileLoading } from '@/design/overlay/whileLoading'
import { imEngine } from '@/platform/im_engine'
import { ContentType, FIRST_NOTICE, MessageStatus } from '@/platform/im_engine/codes'
import type { Message, ReadReceiptInfo } from '@/platform/im_engine/records'
import type { ChatController } from '../ChatController'
import { MessageList } from './MessageList'

const PAGE_SIZE = 15
const PATIENCE_MS = 15_000
/** How far a jump looks back, and in what steps at first. */
const JUMP_MESSAGES = 750
const JUMP_STEP = 150

/** What the view of the list does for the controller. */
export interface MessageListView {
  toEnd(): void
  /** Brings a message that is in the list to the middle of the screen. */
  show(clientMsgID: string): void
}

/** The messages of an open chat: its history, what arrives and what has been read. */
export class ChatMessageController {
  readonly messageList = new MessageList()

  /** The newest messages have yet to be read from the store. */
  @observable accessor isFirstLoad = true
  @observable accessor hasMoreOlder = true
  /** The latest page of history could not be read. */
  @observable accessor hasLoadFailed = false
  /** The list stands at its newest end and stays there whatever comes; only the user's own scrolling ends this. */
  @observable accessor atNewest = true
  /** A menu points at one of the messages: none moves. */
  @observable accessor isHeld = false
  /** Messages that have arrived below the screen. */
  @observable accessor newMessageCount = 0
  /** The message that the list has just moved to: it lights up for a moment. */
  @observable accessor locatedID: string | null = null
  /** The list has moved to the message that the chat was opened for. */
  @observable accessor isHitShown = false
  view: MessageListView | null = null

  /** The page of history that is on its way. */
  @observableRef private accessor loading: Promise<void> | null = null

  constructor(
    private readonly chat: ChatController,
    /** To be shown once the first page is here. */
    private readonly searchMessage?: Message,
  ) {}

  onInit() {
    void this.load()
  }

  /** Unread messages count as seen when the chat opens and when it closes. */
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

  /** Reads the newest page, or the next older one; then shows the message that the chat was opened for. */
  async load() {
    await this.loadOlder()
    const { searchMessage } = this
    if (!searchMessage || this.isHitShown || this.isFirstLoad) return
    this.isHitShown = true
    await this.chat.onPosition(searchMessage)
  }

  /** Adds the next older page; whoever asks while one is on its way waits for that one. */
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
    const answer = imEngine.getAdvancedHistoryMessageList({ conversationID, startMsg, count })
    const page = await Promise.race([answer, timeout]).finally(() => clearTimeout(timer))
    void this.chat.people.recall(page.messageList)
    return page
  }

  /** The store was emptied and filled again. What is on its way or came meanwhile stays. */
  async reload() {
    const known = new Set(this.messageList.all)
    const page = await this.readHistory(Math.max(PAGE_SIZE, this.messageList.length))
    const stored = new Set(page.messageList.map(({ clientMsgID }) => clientMsgID))
    runInAction(() => {
      this.messageList.keep(
        (message) =>
          stored.has(message.clientMsgID) || message.status !== MessageStatus.sent || !known.has(message),
      )
      for (const message of page.messageList) this.messageList.add(message)
      this.hasMoreOlder = !page.isEnd
      this.isFirstLoad = false
    })
  }

  /** Shows a message of this chat, also one that lies some pages back. */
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
      // The further back it lies, the larger the steps.
      await this.loadOlder(Math.max(JUMP_STEP, this.messageList.length - JUMP_MESSAGES))
    }
  }

  // ---- arriving ----

  /** A message of this chat has come, or news of an own one that was on its way. */
  receive(message: Message) {
    if (this.messageList.has(message.clientMsgID)) return this.messageList.settle(message)
    if (message.sendID !== imEngine.userID && !this.atNewest) this.newMessageCount++
    this.messageList.add(message)
  }

  /** A message that was sent elsewhere to this conversation. */
  insertExternalMessage(message: Message) {
    if (this.messageList.has(message.clientMsgID)) return
    this.messageList.add(message)
    this.scrollBottom()
  }

  scrollBottom() {
    this.reachNewest()
    this.view?.toEnd()
  }

  /** The newest message is on the screen. */
  reachNewest() {
    this.atNewest = true
    this.newMessageCount = 0
  }

  // ---- reading ----

  /** A message is wholly on the screen, or fills it: with it the conversation is read. */
  markMessageAsRead(message: Message) {
    if (!isUnread(message)) return
    // Notices aren't read by seeing them, nor are voices.
    if (message.contentType >= FIRST_NOTICE || message.contentType === ContentType.voice) return
    this.markConversationAsRead()
    const hasReadTime = Date.now()
    runInAction(() => {
      for (const { clientMsgID } of this.messageList.all.filter(isUnread))
        this.messageList.patch(clientMsgID, { isRead: true, hasReadTime })
    })
  }

  /** The peer has read some of mine. */
  onRecvC2CReadReceipt(receipts: ReadReceiptInfo[]) {
    const hasReadTime = Date.now()
    runInAction(() => {
      for (const { userID, msgIDList } of receipts) {
        if (userID !== this.chat.conversationInfo.userID) continue
        for (const id of msgIDList) this.messageList.patch(id, { isRead: true, hasReadTime })
      }
    })
  }

  clearUnreadCount() {
    if (this.chat.conversationInfo.unreadCount > 0) this.markConversationAsRead()
  }

  private markConversationAsRead() {
    imEngine
      .markConversationMessageAsRead(this.chat.conversationInfo.conversationID)
      .catch((error) => console.warn('Marking a chat as read:', error))
  }
}

const isUnread = ({ isRead, sendID }: Message) => !isRead && sendID !== imEngine.userID
