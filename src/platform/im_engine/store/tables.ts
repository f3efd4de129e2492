import type { Quality } from '../../compress'
import type { StoredBytes } from '../../files/storedBytes'
import type { PathField } from '../media/pathsOfMessage'
import type {
  BlacklistInfo,
  ConversationInfo,
  FriendInfo,
  GroupInfo,
  GroupMembersInfo,
  Message,
  UserInfo,
} from '../records'
import type { WordsChange } from './WordsLog'

/** A message with its place. Its paths are "": they end with the page. */
export interface StoredMessage {
  conversationID: string
  message: Message
  /** For the index. 1: it is being sent, or that failed. 2: it is for this device alone, as a line about a call is. */
  isUnsent?: 1 | 2
}

export interface StoredConversation {
  info: ConversationInfo
  /** Each friend and joined group has a row; it shows in the list once it has a message, a draft or a setting. */
  isListed: boolean
  /** The highest message number that this device has seen here. */
  topSeq: number
  /** How far I have read, and the peer of a single chat. */
  readSeq: number
  peerReadSeq: number
  /** The first and the newest message that raised `groupAtType` since its reset. Earlier versions kept no first one. */
  firstMentionSeq?: number
  mentionSeq: number
}

/** `userID` had read up to `seq` at `readTime`. */
export interface ReadMark {
  conversationID: string
  userID: string
  seq: number
  readTime: number
}

/** The bytes behind one path of an unsent message. */
export interface KeptFile {
  conversationID: string
  clientMsgID: string
  path: PathField
  name: string
  bytes: StoredBytes
  /** It has yet to be made smaller. */
  quality?: Quality
}

/** What the server still has to hear; a newer one of the same key takes its place. */
export interface Errand {
  key: string
  op: 'markConversationMessageAsRead' | 'resetConversationGroupAtType'
  args: { conversationID: string; seq: number; time: number }
}

/** What one transaction changed. */
interface WordsPart {
  no?: number
  changes: WordsChange[]
}

export interface Facts {
  /** The server's start that the log position belongs to. */
  epoch: string
  /** The last entry of the log that is stored here. */
  cursor: number
  /** A sync has run to its end since the store was empty. */
  isComplete: boolean
  /** The people and groups that the log doesn't name have yet to be asked for. */
  lacksNames: boolean
  self: UserInfo
  unread: number
  /** Messages that were deleted on this device alone: the server may tell of them again. */
  dropped: string[]
  /** Never kept: it is written and taken away again to see whether the phone has room for more. */
  roomWanted: string
}

export interface Tables {
  facts: { key: keyof Facts; value: Facts[keyof Facts] }
  conversations: StoredConversation
  messages: StoredMessage
  readMarks: ReadMark
  files: KeptFile
  words: WordsPart
  errands: Errand
  friends: FriendInfo
  blacklist: BlacklistInfo
  groups: { info: GroupInfo; member: GroupMembersInfo }
}
export type TableName = keyof Tables

const keys: Record<TableName, string | string[]> = {
  facts: 'key',
  conversations: 'info.conversationID',
  // In the order of the chat: a page of history is one range, and clearing a chat is one too.
  messages: ['conversationID', 'message.sendTime', 'message.seq', 'message.clientMsgID'],
  readMarks: ['conversationID', 'userID', 'seq'],
  files: ['conversationID', 'clientMsgID', 'path'],
  words: 'no',
  errands: 'key',
  friends: 'userID',
  blacklist: 'userID',
  groups: 'info.groupID',
}
export const tableNames = Object.keys(keys) as TableName[]

/** Adds what is missing: a store of a former version keeps all that it has. */
export function createTables(database: IDBDatabase) {
  const missing = tableNames.filter((name) => !database.objectStoreNames.contains(name))
  const created = new Map(
    missing.map((name) => {
      const options = { keyPath: keys[name], autoIncrement: name === 'words' }
      return [name, database.createObjectStore(name, options)]
    }),
  )
  const messages = created.get('messages')
  if (!messages) return
  messages.createIndex('id', 'message.clientMsgID')
  messages.createIndex('isUnsent', 'isUnsent')
  const nothingYet: WordsPart = { changes: ['cleared'] }
  created.get('words')!.put(nothingYet)
}
