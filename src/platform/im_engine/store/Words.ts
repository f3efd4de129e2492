import { announcementText } from '../announcementText'
import { ContentType } from '../codes'
import type { Message } from '../records'
import { isLater, type Placed, placeOf, within } from './ranges'
import type { Store } from './Store'
import type { StoredMessage } from './tables'

/** What a search knows of a message without reading it. */
export interface Entry extends Placed {
  contentType: number
  /** In small letters; "" for what has no words. */
  words: string
}

/** What a keyword is looked for in. */
const texts: Record<number, (message: Message) => string | undefined> = {
  [ContentType.text]: ({ textElem }) => textElem?.content,
  [ContentType.atText]: ({ atTextElem }) => atTextElem?.text,
  [ContentType.quote]: ({ quoteElem }) => quoteElem?.text,
  [ContentType.file]: ({ fileElem }) => fileElem?.fileName,
  [ContentType.card]: ({ cardElem }) => cardElem?.nickname,
  [ContentType.location]: ({ locationElem }) => locationElem?.description,
  [ContentType.announcement]: announcementText,
}

/** Messages in one transaction: writing and drawing stay possible in between. */
const PAGE = 500

/**
 * The words of all messages. Reading the records themselves takes longer than anybody waits for a search, so it is done
 * once, when a search is to be expected; from then on the store tells of every change.
 */
export class Words {
  /** By conversation, in the order of the chat. */
  readonly chats = new Map<string, Entry[]>()
  private reading?: Promise<void>

  constructor(private readonly store: Store) {}

  ready(): Promise<void> {
    this.reading ??= this.readAll().catch((error) => {
      this.reading = undefined
      throw error
    })
    return this.reading
  }

  private async readAll() {
    this.store.follower = this
    const all = within()
    for (let range = all; ; ) {
      const page = await this.store.read(['messages'], (tx) => tx.getAll('messages', range, PAGE))
      for (const stored of page) this.put(stored)
      const last = page.at(-1)
      if (!last || page.length < PAGE) return
      range = IDBKeyRange.bound(placeOf(last.conversationID, last.message), all.upper, true)
    }
  }

  put({ conversationID, message }: StoredMessage) {
    const { sendTime, seq, clientMsgID, contentType } = message
    const words = texts[contentType]?.(message)?.toLowerCase() ?? ''
    const chat = this.chats.get(conversationID) ?? []
    this.chats.set(conversationID, chat)
    const at = placeIn(chat, message)
    const isKnown = chat[at]?.clientMsgID === clientMsgID
    chat.splice(at, isKnown ? 1 : 0, { sendTime, seq, clientMsgID, contentType, words })
  }

  delete(key: IDBValidKey | IDBKeyRange) {
    if (key instanceof IDBKeyRange) {
      const [conversationID] = key.lower
      const chat = this.chats.get(conversationID) ?? []
      const left = chat.filter((entry) => !key.includes(placeOf(conversationID, entry)))
      this.chats.set(conversationID, left)
      return
    }
    const [conversationID, sendTime, seq, clientMsgID] = key as ReturnType<typeof placeOf>
    const chat = this.chats.get(conversationID) ?? []
    const at = placeIn(chat, { sendTime, seq, clientMsgID })
    if (chat[at]?.clientMsgID === clientMsgID) chat.splice(at, 1)
  }

  clear() {
    this.chats.clear()
  }
}

/** Where a message stands, or would: nearly always at the end. */
function placeIn(chat: Entry[], message: Placed): number {
  let [from, to] = [0, chat.length]
  while (from < to) {
    const middle = (from + to) >> 1
    if (isLater(message, chat[middle]!)) from = middle + 1
    else to = middle
  }
  return from
}
