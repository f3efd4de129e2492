import { announcementText } from '../announcementText'
import { ContentType } from '../codes'
import type { Message } from '../records'
import type { StoredMessage } from './tables'

/** What a search knows of a message, in little room: `words` are in small letters, "" for what has none. */
export type Entry = [sendTime: number, seq: number, clientMsgID: string, contentType: number, words: string]

/**
 * What a transaction did to the messages, as far as a search is concerned. All of it in its order gives the words of
 * all messages, and is read in a fraction of the time that the messages take.
 */
export type WordsChange =
  | { conversationID: string; entries: Entry[] }
  | { deleted: IDBValidKey | { from: IDBValidKey; to: IDBValidKey } }
  /** The log is whole if it begins with this. */
  | 'cleared'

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

export class WordsLog {
  readonly changes: WordsChange[] = []

  put({ conversationID, message }: StoredMessage) {
    const { sendTime, seq, clientMsgID, contentType } = message
    const words = texts[contentType]?.(message)?.toLowerCase() ?? ''
    const entry: Entry = [sendTime, seq, clientMsgID, contentType, words]
    const last = this.changes.at(-1)
    if (typeof last === 'object' && 'entries' in last && last.conversationID === conversationID)
      last.entries.push(entry)
    else this.changes.push({ conversationID, entries: [entry] })
  }

  delete(key: IDBValidKey | IDBKeyRange) {
    const isRange = key instanceof IDBKeyRange
    this.changes.push({ deleted: isRange ? { from: key.lower, to: key.upper } : key })
  }

  clear() {
    this.changes.push('cleared')
  }
}
