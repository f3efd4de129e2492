import { observable, observableRef } from 'mobx'
import type { ConversationInfo, Message } from '@/platform/im_engine/records'
import { type Lifecycle, put } from '@/platform/registry'
import { ChatGroupLogic } from './group/ChatGroupLogic'
import { ChatInputLogic } from './input/ChatInputLogic'
import { listenToEngine } from './listenToEngine'
import { ChatMessageLogic } from './messages/ChatMessageLogic'

/**
 * One open conversation. Each of its parts does its own work and is called directly; what stands here beside them is
 * what other modules use of a chat.
 */
export class ChatLogic implements Lifecycle {
  @observableRef accessor conversationInfo: ConversationInfo
  /** The page's title: the peer's or the group's name. */
  @observable accessor nickname: string
  /** The message that the composer quotes. */
  @observableRef accessor quoteMsg: Message | null = null
  /** The text that each row shows, by `clientMsgID`. */
  readonly shownTextMap = new Map<string, string>()

  readonly messageLogic = new ChatMessageLogic(this)
  readonly inputLogic = new ChatInputLogic(this)
  readonly groupLogic = new ChatGroupLogic(this)

  private readonly life = new AbortController()

  constructor(
    conversationInfo: ConversationInfo,
    /** To be shown once the first messages are here. */
    readonly searchMessage?: Message,
  ) {
    this.conversationInfo = conversationInfo
    this.nickname = conversationInfo.showName
  }

  /** Ends with the chat. */
  get signal(): AbortSignal {
    return this.life.signal
  }

  get isGroupChat() {
    return this.conversationInfo.groupID.trim() !== ''
  }

  get isSingleChat() {
    return this.conversationInfo.userID.trim() !== ''
  }

  onInit() {
    listenToEngine(this)
    // From here on each part begins and ends with the page, and views find it.
    put(ChatMessageLogic, this.messageLogic)
    put(ChatGroupLogic, this.groupLogic)
    put(ChatInputLogic, this.inputLogic)
  }

  onClose() {
    this.life.abort()
  }

  // ---- for other modules ----

  get messageList() {
    return this.messageLogic.messageList
  }

  get tempMessages() {
    return this.messageLogic.tempMessages
  }

  sendMessageInternal(...args: Parameters<ChatMessageLogic['sendMessageInternal']>) {
    return this.messageLogic.sendMessageInternal(...args)
  }

  insertExternalMessage(message: Message) {
    this.messageLogic.insertExternalMessage(message)
  }

  onPosition(message: Message) {
    return this.messageLogic.onPosition(message)
  }

  scrollBottom() {
    this.messageLogic.scrollBottom()
  }
}
