import type { Facts, StoredMessage, TableName, Tables } from './tables'
import { WordsLog } from './WordsLog'

/** The records that one transaction reads and writes. It ends by itself when nothing more is asked of it. */
export class Transaction {
  /** What it does to the messages. */
  readonly words = new WordsLog()

  constructor(private readonly transaction: IDBTransaction) {}

  get<Name extends TableName>(name: Name, key: IDBValidKey): Promise<Tables[Name] | undefined> {
    return answerOf(this.table(name).get(key))
  }

  getAll<Name extends TableName>(name: Name, range?: IDBKeyRange, count?: number): Promise<Tables[Name][]> {
    return answerOf(this.table(name).getAll(range, count))
  }

  async fact<Name extends keyof Facts>(name: Name): Promise<Facts[Name] | undefined> {
    return (await this.get('facts', name))?.value as Facts[Name] | undefined
  }

  setFact<Name extends keyof Facts>(key: Name, value: Facts[Name]) {
    this.put('facts', { key, value })
  }

  /** A failure ends the transaction as a whole, so nobody waits for this. */
  put<Name extends TableName>(name: Name, record: Tables[Name]) {
    this.table(name).put(record)
    if (name === 'messages') this.words.put(record as StoredMessage)
  }

  delete(name: TableName, key: IDBValidKey | IDBKeyRange) {
    this.table(name).delete(key)
    if (name === 'messages') this.words.delete(key)
  }

  clear(name: TableName) {
    this.table(name).clear()
    if (name === 'messages') this.words.clear()
  }

  count(name: TableName): Promise<number> {
    return answerOf(this.table(name).count())
  }

  conversationIDs(): Promise<string[]> {
    return answerOf(this.table('conversations').getAllKeys()) as Promise<string[]>
  }

  messageByID(clientMsgID: string): Promise<StoredMessage | undefined> {
    return answerOf(this.table('messages').index('id').get(clientMsgID))
  }

  unsentMessages(): Promise<StoredMessage[]> {
    return answerOf(this.table('messages').index('isUnsent').getAll(1))
  }

  /** The unsent ones, and those that were never meant to be sent: no log brings them again. */
  ownMessages(): Promise<StoredMessage[]> {
    return answerOf(this.table('messages').index('isUnsent').getAll())
  }

  /**
   * The last `count` messages of a range, oldest first, and whether there are older ones. Its cost doesn't grow
   * with the conversation.
   */
  async lastMessages(range: IDBKeyRange, count: number): Promise<{ found: StoredMessage[]; isEnd: boolean }> {
    const table = this.table('messages')
    const request = table.openKeyCursor(range, 'prev')
    let cursor = await answerOf(request)
    if (cursor) {
      cursor.advance(count)
      cursor = await answerOf(request)
    }
    if (!cursor) return { found: await answerOf(table.getAll(range)), isEnd: true }
    const found = IDBKeyRange.bound(cursor.key, range.upper, true, range.upperOpen)
    return { found: await answerOf(table.getAll(found)), isEnd: false }
  }

  private table(name: TableName): IDBObjectStore {
    return this.transaction.objectStore(name)
  }
}

function answerOf<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}
