import { clear, del, entries, set, type UseStore } from 'idb-keyval'
import { observableShallow, runInAction } from 'mobx'
import { steadyStore } from '../state/steadyStore'

const PREFIX = 'box.'
const TABLE = 'values'

/** Empties the boxes that this phone keeps, also those that the page hasn't opened. */
export async function emptyBoxes() {
  const all = (await indexedDB.databases?.()) ?? []
  const names = all.flatMap(({ name }) => (name?.startsWith(PREFIX) ? name : []))
  await Promise.all(names.map((name) => clear(steadyStore(name, TABLE))))
}

/**
 * A small named store of plain values that outlives the page. Its first use reads it into memory, so that views get a
 * value at once; what arrives or changes later draws them again.
 */
export class Box<Value> {
  @observableShallow private accessor values = new Map<string, Value>()
  private readonly store: UseStore
  private opening?: Promise<void>

  constructor(name: string) {
    this.store = steadyStore(PREFIX + name, TABLE)
  }

  /** The value in memory, for views. undefined while the store is still being read. */
  get(key: string): Value | undefined {
    this.open().catch((error) => console.warn('A box can’t be read:', error))
    return this.values.get(key)
  }

  /** The stored value, also right after the start. */
  async read(key: string): Promise<Value | undefined> {
    await this.open()
    return this.values.get(key)
  }

  async put(key: string, value: Value) {
    this.values.set(key, value)
    await set(key, value, this.store)
  }

  async delete(key: string) {
    await this.open()
    this.values.delete(key)
    await del(key, this.store)
  }

  private open() {
    this.opening ??= this.load().catch((error) => {
      this.opening = undefined
      throw error
    })
    return this.opening
  }

  private async load() {
    const stored = await entries<string, Value>(this.store)
    runInAction(() => {
      for (const [key, value] of stored) if (!this.values.has(key)) this.values.set(key, value)
    })
  }
}
