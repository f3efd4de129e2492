import type { Quality } from '../compress'
import type { ImEvents } from './ImEvents'
import type { Config } from './Logins'
import type { HandedOn } from './methods/remote'
import type { ArgsOf, OfflinePushInfo } from './operations'
import type {
  AtUserInfo,
  BlacklistInfo,
  ConversationInfo,
  FriendInfo,
  GroupInfo,
  GroupMembersInfo,
  Message,
  UserInfo,
} from './records'

/** Rejects with an `ImError`. */
type P<T = void> = Promise<T>

/** Oldest first. */
type HistoryPage = { messageList: Message[]; isEnd: boolean }

/** What was found in one conversation. */
export interface SearchResultItem {
  conversationID: string
  conversationType: number
  showName: string
  faceURL: string
  messageCount: number
  /** Newest first. */
  messageList: Message[]
}

interface SearchResult {
  totalCount: number
  searchResultItems: SearchResultItem[]
}

/**
 * The user's messages, conversations, friends and groups, kept on this device and in step with the server. Records go
 * in and out as copies. A "path" is an object URL (`blob:`) of this page. Of what is handed on to the server as it is,
 * `operations.ts` says what each does.
 */
export interface ImEngine extends HandedOn {
  // ---- session ----

  /** "" unless logged in. */
  readonly userID: string
  /** The own record, kept current. */
  readonly userInfo: UserInfo | null
  /** Before anything else. */
  setUp(config: Config): void
  /** Waits for neither link nor sync; only a refused token rejects. */
  login(a: { userID: string; token: string }): P<UserInfo>
  /** Never rejects. */
  logout(): P
  /** Whether all has been here that the server has. Before, an empty list doesn't say that there is nothing. */
  isComplete(): P<boolean>
  /** Removes all that this device keeps of a user who has logged out. */
  forget(userID: string): P
  /** Until the undo that it gives is called, or the signal ends. Nothing is replayed. */
  on<E extends keyof ImEvents>(
    event: E,
    listener: (value: ImEvents[E]) => void,
    signal?: AbortSignal,
  ): () => void

  // ---- conversations ----

  getAllConversations(): P<ConversationInfo[]>
  /** Created if new; fails with 1203 for a group never joined. */
  getConversationWith(a: { sourceID: string; sessionType: number }): P<ConversationInfo>
  /** Unknown ids are left out. */
  getConversations(conversationIDList: string[]): P<ConversationInfo[]>
  getUnreadCount(): P<number>
  /** A new list: pinned first, then the newest message or draft. */
  sortConversations(list: ConversationInfo[]): ConversationInfo[]
  /** "" clears. */
  setConversationDraft(a: { conversationID: string; draftText: string }): P
  markAsRead(conversationID: string): P
  markMentionsSeen(conversationID: string): P
  /** The user is writing. Without a link nobody hears of it. */
  tellTyping(conversationID: string): P
  /** The row stays. */
  clearConversation(conversationID: string): P
  /** Resolves when there is none yet; fails with 1004 for an id of no valid form. */
  deleteConversation(conversationID: string): P

  // ---- messages ----
  // `create…` gives an unsent record with media measured, and stores nothing.

  createTextMessage(text: string): P<Message>
  createAtTextMessage(a: {
    text: string
    atUserIDList: string[]
    atUserInfoList: AtUserInfo[]
    quoteMessage?: Message
  }): P<Message>
  createQuoteMessage(a: { quoteText: string; quoteMessage: Message }): P<Message>
  createPictureMessage(imagePath: string): P<Message>
  createVoiceMessage(a: { soundPath: string; duration: number }): P<Message>
  createVideoMessage(a: {
    videoPath: string
    videoType: string
    duration: number
    snapshotPath: string
  }): P<Message>
  createFileMessage(a: { filePath: string; fileName: string }): P<Message>
  createCardMessage(a: { userID: string; nickname: string; faceURL: string }): P<Message>
  createLocationMessage(a: { latitude: number; longitude: number; description: string }): P<Message>
  createFaceMessage(a: { index: number; data: string }): P<Message>
  createCustomMessage(a: { data: string; description: string }): P<Message>
  /** Also of a record restored from JSON; keeps URLs, drops paths. */
  createForwardMessage(message: Message): P<Message>
  /**
   * Exactly one id is non-empty. Answers the full sent record with its paths. Resending: the same record again.
   * `quality`: its picture or video is made smaller first. `behind`: the message that it follows, however long that one
   * takes. `onStored`: it is safe on this device with all that belongs to it, and may be shown. `offlinePushInfo`: in
   * place of what `setUp` was given.
   */
  sendMessage(a: {
    message: Message
    userID?: string
    groupID?: string
    quality?: Quality
    behind?: string
    onStored?(message: Message): void
    offlinePushInfo?: OfflinePushInfo
    isOnlineOnly?: boolean
  }): P<Message>
  /** Puts a message into a chat on this device alone, as if `senderID` had sent it; the user if left out. */
  addLocalMessage(a: { message: Message; senderID?: string; userID?: string; groupID?: string }): P<Message>
  /** The messages before `startMsg`, or the newest. */
  getHistory(a: { conversationID: string; startMsg?: Message; count: number }): P<HistoryPage>
  /** Whether this device has the message. What is being stored is waited for. */
  hasMessage(a: { conversationID: string; clientMsgID: string }): P<boolean>
  /** Nobody shows these messages any more: the paths of sent ones end. */
  releaseFiles(messages: Message[]): void
  /** On this device alone. */
  deleteMessage(clientMsgID: string): P
  /** `pageIndex` counts from 1: conversations, or messages when `conversationID` is given. */
  searchMessages(a: {
    conversationID?: string
    keywordList: string[]
    messageTypeList?: number[]
    pageIndex: number
    count: number
    /** Only the newest hit of each conversation comes along; `messageCount` counts them all. */
    newestOnly?: boolean
  }): P<SearchResult>
  /** Reads ahead while somebody is still writing what to search for. */
  prepareSearch(): P

  // ---- users and friends ----

  /** Gives its address. */
  uploadFile(file: File): P<string>
  /** `filterBlack`: without those on the blacklist. */
  getFriends(a: { filterBlack: boolean }): P<FriendInfo[]>
  /** Those of the given people who are friends. */
  getFriendsInfo(a: { userIDList: string[]; filterBlack: boolean }): P<FriendInfo[]>
  /** By id, nickname and remark. */
  searchFriends(keywordList: string[]): P<FriendInfo[]>
  getBlacklist(): P<BlacklistInfo[]>

  // ---- groups ----

  /** Asked again with the same `callID` after no answer came, it is one group. */
  createGroup(a: ArgsOf<'createGroup'> & { callID?: string }): P<GroupInfo>
  getJoinedGroups(): P<GroupInfo[]>
  /** Joined groups by id and name. */
  searchGroups(keywordList: string[]): P<GroupInfo[]>
  isJoinedGroup(groupID: string): P<boolean>
  /** The owner and the administrators. */
  getGroupManagers(groupID: string): P<GroupMembersInfo[]>
}
