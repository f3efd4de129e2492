import { computed, observable, observableRef } from 'mobx'
import { type OpenChat, openChats } from '@/core/messaging/openChats'
import { voicePlayer } from '@/core/messaging/voicePlayer'
import { Calls } from '@/live/calls/Calls'
import { imEngine } from '@/platform/im_engine'
import { GroupAtType, MessageStatus } from '@/platform/im_engine/codes'
import type { ConversationInfo, Message } from '@/platform/im_engine/records'
import { find, type Lifecycle, put } from '@/platform/registry'
import { ChatFeatured } from './featured/ChatFeatured'
import { ChatGroupController } from './group/ChatGroupController'
import { ChatInputController } from './input/ChatInputController'
import { listenToEngine } from './listenToEngine'
import { ChatMessageController } from './messages/ChatMessageController'
import { ChatPeople } from './messages/ChatPeople'
import { ChatSending } from './messages/ChatSending'
import { releaseFiles } from './messages/releaseFiles'
import { PinnedNotice } from './pinned/PinnedNotice'
import { videoPreloads } from './preload/videoPreloads'
import { ChatSelection } from './selection/ChatSelection'
import { VoiceText } from './voice/VoiceText'

/** One open conversation. Its parts do the work and are called directly. The last methods are for other folders. */
export class ChatController implements Lifecycle, OpenChat {
  @observableRef accessor conversationInfo: ConversationInfo
  /** The page's title: the name of the other person or of the group. */
  @observable accessor nickname: string
  /** The message that the composer quotes. */
  @observableRef accessor quoteMsg: Message | null = null

  private readonly life = new AbortController()

  readonly messageController: ChatMessageController
  readonly sending = new ChatSending(this)
  readonly people = new ChatPeople(this)
  readonly inputController = new ChatInputController(this)
  readonly groupController: ChatGroupController
  readonly selection = new ChatSelection(this)
  readonly voiceText = new VoiceText()
  readonly featured = new ChatFeatured(this)
  readonly pinned = new PinnedNotice(this)

  constructor(conversationInfo: ConversationInfo, searchMessage?: Message) {
    this.conversationInfo = conversationInfo
    this.nickname = conversationInfo.showName
    this.groupController = new ChatGroupController(this)
    this.messageController = new ChatMessageController(this, searchMessage)
  }

  /** Aborts when the chat closes. */
  get signal(): AbortSignal {
    return this.life.signal
  }

  @computed get isGroupChat() {
    return this.conversationInfo.groupID.trim() !== ''
  }

  @computed get isSingleChat() {
    return this.conversationInfo.userID.trim() !== ''
  }

  onInit() {
    openChats.push(this)
    listenToEngine(this)
    this.refresh().catch((error) => console.warn('Reading the conversation of a chat:', error))
    // Registered here, the parts begin and end with the page, and its views can `find` them.
    put(ChatMessageController, this.messageController)
    put(ChatGroupController, this.groupController)
    put(ChatInputController, this.inputController)
    put(ChatFeatured, this.featured)
    put(PinnedNotice, this.pinned)
  }

  onReady() {
    this.resetAtType()
  }

  onClose() {
    // Mentions that came while the chat was open have been seen here.
    this.resetAtType()
    openChats.splice(openChats.indexOf(this), 1)
    const { conversationID } = this.conversationInfo
    releaseFiles(
      this.messageList.all,
      () => !openChats.some(({ conversationInfo }) => conversationInfo.conversationID === conversationID),
    )
    voicePlayer.stopAllPlaying()
    videoPreloads.dropAll()
    this.life.abort()
  }

  /** The page's arguments may be old: after a reload they are still those from the first opening. */
  private async refresh() {
    const [info] = await imEngine.getConversations([this.conversationInfo.conversationID])
    if (!info) return
    this.conversationInfo = info
    this.nickname = info.showName
    this.inputController.draft.refresh()
  }

  private resetAtType() {
    const { conversationID, groupAtType } = this.conversationInfo
    if (groupAtType === GroupAtType.none) return
    imEngine
      .markMentionsSeen(conversationID)
      .catch((error) => console.warn('Clearing the mention of a chat:', error))
  }

  /** The history until this moment was cleared, here or on another device. Messages that are still being sent stay. */
  forgetHistory(until: number) {
    this.messageList.keep(
      ({ status, seq, sendTime }) => status === MessageStatus.sending || (seq > 0 && sendTime > until),
    )
    this.quoteMsg = null
  }

  /** Calls the other person. For single chats only. */
  call() {
    const { userID, faceURL } = this.conversationInfo
    return find(Calls).call({ userID, name: this.nickname, faceURL })
  }

  // ---- for other folders ----

  get messageList() {
    return this.messageController.messageList
  }

  sendMessage(...args: Parameters<ChatSending['sendMessage']>) {
    return this.sending.sendMessage(...args)
  }

  insertExternalMessage(message: Message) {
    this.messageController.insertExternalMessage(message)
  }

  onPosition(message: Message) {
    return this.messageController.onPosition(message, Number.POSITIVE_INFINITY)
  }

  scrollBottom() {
    this.messageController.scrollBottom()
  }
}
