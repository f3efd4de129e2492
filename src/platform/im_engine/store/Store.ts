import { withRoom } from '../../files/withRoom'
import { isOutOfRoom } from '../../state/isOutOfRoom'
import { ErrorCode } from '../codes'
import { ImError } from '../ImError'
import { Transaction } from './Transaction'
import { createTables, type TableName } from './tables'
import type { WordsChange } from './WordsLog'

/**
 * With a higher number, messaging doesn't open any more in earlier versions of the application, and an operator may go
 * back to one. New fields of records need none.
 */
const VERSION = 2

/** One user's records on this device. */
export class Store {
  /** Told of each change of the messages, once it is stored. */
  follower?: (changes: WordsChange[]) => void
  private isClosed = false
  private reconnecting?: Promise<void>

  private constructor(
    private readonly connect: () => Promise<IDBDatabase>,
    private database: IDBDatabase,
  ) {}

  static async open(factory: IDBFactory, name: string): Promise<Store> {
    const connect = () =>
      withRoom(() => connectTo(factory, name)).catch((error) => {
        throw storeError(error)
      })
    return new Store(connect, await connect())
  }

  /** If another page still has it open, it goes once that page has closed it. */
  static remove(factory: IDBFactory, name: string): Promise<void> {
    return new Promise((resolve) => {
      const request = factory.deleteDatabase(name)
      request.onsuccess = request.onerror = request.onblocked = () => resolve()
    })
  }

  read<T>(tables: TableName[], work: (tx: Transaction) => Promise<T>): Promise<T> {
    return this.run(tables, 'readonly', work)
  }

  /**
   * All of it is stored, or nothing. On a full phone `work` runs again when some room was made, so it tells nobody
   * anything itself.
   */
  write<T>(tables: TableName[], work: (tx: Transaction) => Promise<T>): Promise<T> {
    return this.run(tables, 'readwrite', work)
  }

  /** Running transactions still end. */
  close() {
    this.isClosed = true
    this.database.close()
  }

  /** iPhones cut the connection now and then while the application is in the background. */
  private reconnect() {
    this.reconnecting ??= this.connect()
      .then((database) => {
        this.database = database
        if (this.isClosed) database.close()
      })
      .finally(() => {
        this.reconnecting = undefined
      })
    return this.reconnecting
  }

  private async run<T>(tables: TableName[], mode: IDBTransactionMode, work: (tx: Transaction) => Promise<T>) {
    if (this.isClosed) throw new ImError(ErrorCode.notLoggedIn)
    try {
      return await withRoom(() => this.attempt(tables, mode, work))
    } catch (error) {
      throw error instanceof ImError ? error : storeError(error)
    }
  }

  private async attempt<T>(
    tables: TableName[],
    mode: IDBTransactionMode,
    work: (tx: Transaction) => Promise<T>,
  ) {
    // Changes that a power cut destroys come back with the next sync, since the position in the log is lost with them.
    const begin = () => this.database.transaction(tables, mode, { durability: 'relaxed' })
    let transaction: IDBTransaction
    try {
      transaction = begin()
    } catch {
      await this.reconnect()
      transaction = begin()
    }
    const end = new Promise<void>((resolve, reject) => {
      transaction.oncomplete = () => resolve()
      transaction.onabort = () => reject(transaction.error ?? new Error('aborted'))
    })
    end.catch(() => {})
    try {
      const tx = new Transaction(transaction)
      const result = await work(tx)
      const { changes } = tx.words
      if (mode === 'readwrite') {
        if (changes.length > 0) tx.put('words', { changes })
        finish(transaction)
        await end
      }
      if (changes.length > 0) this.follower?.(changes)
      return result
    } catch (error) {
      try {
        transaction.abort()
      } catch {
        // It ended by itself.
      }
      // `work` may only have noticed that the transaction was over, not why.
      throw transaction.error ?? error
    }
  }
}

/** Ends the transaction now. By itself it would end only after its last answer has been handled here. */
function finish(transaction: IDBTransaction) {
  try {
    transaction.commit()
  } catch {
    // It is ending already.
  }
}

const connectTo = (factory: IDBFactory, name: string) =>
  new Promise<IDBDatabase>((resolve, reject) => {
    let creation: IDBTransaction | null = null
    // Where site data is blocked, even this call throws.
    const request = factory.open(name, VERSION)
    request.onupgradeneeded = () => {
      creation = request.transaction
      createTables(request.result)
    }
    request.onsuccess = () => resolve(request.result)
    // The request itself only says that the creation has ended, not why.
    request.onerror = () => reject(creation?.error ?? request.error)
  })

const storeError = (error: unknown) =>
  new ImError(isOutOfRoom(error) ? ErrorCode.full : ErrorCode.store, String(error))
