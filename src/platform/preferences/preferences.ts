/**
 * The key-value store for settings and small copies: text, numbers, flags and plain data. Never for secrets. It never
 * fails: what the phone doesn't keep, since its storage is full or closed, lasts as long as the page.
 */
export class Preferences {
  private readonly memory = new Map<string, string>()

  constructor(private readonly findStorage: () => Storage) {}

  get<T>(key: string): T | undefined {
    const text = this.memory.get(key) ?? this.inStorage((storage) => storage.getItem(key))
    if (!text) return undefined
    try {
      return JSON.parse(text) as T
    } catch {
      return undefined
    }
  }

  /** As `get`, but checks the value with a schema. A value that doesn't fit counts as missing. */
  read<T>(key: string, schema: { parse(value: unknown): T }): T | undefined {
    try {
      return schema.parse(this.get(key))
    } catch {
      return undefined
    }
  }

  set(key: string, value: unknown) {
    const text = JSON.stringify(value)
    // The new value couldn't be stored. Without this the old value would come back at the next start.
    this.remove(key)
    const isKept = this.inStorage((storage) => {
      storage.setItem(key, text)
      return true
    })
    if (!isKept) this.memory.set(key, text)
  }

  remove(key: string) {
    this.memory.delete(key)
    this.inStorage((storage) => storage.removeItem(key))
  }

  removeAll(prefix: string) {
    const stored = this.inStorage((storage) => Object.keys(storage)) ?? []
    for (const key of [...this.memory.keys(), ...stored]) if (key.startsWith(prefix)) this.remove(key)
  }

  /** For tests. */
  clear() {
    this.memory.clear()
    this.inStorage((storage) => storage.clear())
  }

  /** Where site data is blocked, asking for the storage fails already. */
  private inStorage<T>(work: (storage: Storage) => T): T | undefined {
    try {
      return work(this.findStorage())
    } catch {
      return undefined
    }
  }
}

export const preferences = new Preferences(() => localStorage)
