import { isLater, type Placed, placeOf, within } from './ranges'
import type { Store } from './Store'
import { type Entry as LoggedEntry, type WordsChange, WordsLog } from './WordsLog'

/** What a search knows of a message without reading it. */
export interface Entry extends Placed {
  contentType: number
  /** The message's words in lower case; "" for a message without words. */
  words: string
}

/** Messages in one transaction: writing and drawing stay possible in between. */
const PAGE = 500
/** A log of so many parts is written anew, in few. */
const MAX_PARTS = 1000
const PART_SIZE = 2000

/**
 * The words of all messages, in memory once a search is to be expected. They come from the store's log of them; from
 * then on the store tells of every change.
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

  /** Keeps the log short for somebody who never searches. */
  async tidy() {
    const parts = await this.store.read(['words'], (tx) => tx.count('words'))
    if (parts > MAX_PARTS) await this.ready()
  }

  private async readAll() {
    this.store.follower = (changes) => this.apply(changes)
    const parts = await this.store.read(['words'], (tx) => tx.getAll('words'))
    const isWhole = parts[0]?.changes[0] === 'cleared'
    if (isWhole) for (const { changes } of parts) this.apply(changes)
    else await this.readMessages()
    if (isWhole && parts.length <= MAX_PARTS) return
    this.writeAnew().catch((error) => console.warn('Keeping the words of all messages:', error))
  }

  /** Reads the messages themselves: the store of a former version has no log of words yet. */
  private async readMessages() {
    const all = within()
    for (let range = all; ; ) {
      const page = await this.store.read(['messages'], (tx) => tx.getAll('messages', range, PAGE))
      const log = new WordsLog()
      for (const stored of page) log.put(stored)
      this.apply(log.changes)
      const last = page.at(-1)
      if (!last || page.length < PAGE) return
      range = IDBKeyRange.bound(placeOf(last.conversationID, last.message), all.upper, true)
    }
  }

  private async writeAnew() {
    await this.store.write(['words'], async (tx) => {
      // Once this is answered, all earlier changes have been told and no later one is made.
      await tx.count('words')
      tx.clear('words')
      tx.put('words', { changes: ['cleared'] })
      for (const [conversationID, chat] of this.chats) {
        for (let from = 0; from < chat.length; from += PART_SIZE) {
          const entries = chat.slice(from, from + PART_SIZE).map(logged)
          tx.put('words', { changes: [{ conversationID, entries }] })
        }
      }
    })
  }

  private apply(changes: WordsChange[]) {
    for (const change of changes) {
      if (change === 'cleared') this.chats.clear()
      else if ('deleted' in change) this.delete(change.deleted)
      else for (const entry of change.entries) this.put(change.conversationID, entry)
    }
  }

  private put(conversationID: string, [sendTime, seq, clientMsgID, contentType, words]: LoggedEntry) {
    const entry = { sendTime, seq, clientMsgID, contentType, words }
    const chat = this.chats.get(conversationID) ?? []
    this.chats.set(conversationID, chat)
    const at = placeIn(chat, entry)
    const isKnown = chat[at]?.clientMsgID === clientMsgID
    chat.splice(at, isKnown ? 1 : 0, entry)
  }

  private delete(deleted: IDBValidKey | { from: IDBValidKey; to: IDBValidKey }) {
    if (typeof deleted === 'object' && 'from' in deleted) {
      const range = IDBKeyRange.bound(deleted.from, deleted.to)
      const [conversationID] = deleted.from as [string]
      const chat = this.chats.get(conversationID) ?? []
      const left = chat.filter((entry) => !range.includes(placeOf(conversationID, entry)))
      this.chats.set(conversationID, left)
      return
    }
    const [conversationID, sendTime, seq, clientMsgID] = deleted as ReturnType<typeof placeOf>
    const chat = this.chats.get(conversationID) ?? []
    const at = placeIn(chat, { sendTime, seq, clientMsgID })
    if (chat[at]?.clientMsgID === clientMsgID) chat.splice(at, 1)
  }
}

const logged = ({ sendTime, seq, clientMsgID, contentType, words }: Entry): LoggedEntry => [
  sendTime,
  seq,
  clientMsgID,
  contentType,
  words,
]

/** Where a message stands, or would: nearly always at the end. */
function placeIn(chat: Entry[], message: Placed): number {
  const last = chat.at(-1)
  if (!last || isLater(message, last)) return chat.length
  let [from, to] = [0, chat.length]
  while (from < to) {
    const middle = (from + to) >> 1
    if (isLater(message, chat[middle]!)) from = middle + 1
    else to = middle
  }
  return from
}
