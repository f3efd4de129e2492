const DATABASE = 'secure_store'
const VALUES = 'values'
const KEYS = 'keys'

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  sealed: ArrayBuffer
}

/**
 * The store for tokens and other secrets. Values lie in the browser's database, encrypted by a key that the
 * browser holds and never gives out. Pages without a secure context (plain http from another machine) have no
 * encryption: there the values last only as long as the page, rather than lie in the clear.
 */
class SecureStore {
  private readonly memory = new Map<string, string>()
  private opened?: Promise<{ database: IDBDatabase; key: CryptoKey }>

  async read(key: string): Promise<string | null> {
    if (!isLasting()) return this.memory.get(key) ?? null
    const { database, key: secret } = await this.open()
    const value = await done<Sealed | undefined>(store(database, VALUES, 'readonly').get(key))
    if (!value) return null
    try {
      const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: value.iv }, secret, value.sealed)
      return new TextDecoder().decode(plain)
    } catch (error) {
      console.error(`The secure store can't read ${key}:`, error)
      return null
    }
  }

  /** Writes all values or none. */
  async write(values: Record<string, string>) {
    const entries = Object.entries(values)
    if (!isLasting()) {
      for (const [key, value] of entries) this.memory.set(key, value)
      return
    }
    const { database, key: secret } = await this.open()
    const sealed = await Promise.all(
      entries.map(async ([key, value]) => {
        const iv = crypto.getRandomValues(new Uint8Array(12))
        const plain = new TextEncoder().encode(value)
        return {
          key,
          value: { iv, sealed: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, secret, plain) },
        }
      }),
    )
    const target = store(database, VALUES, 'readwrite')
    for (const { key, value } of sealed) target.put(value, key)
    await finished(target.transaction)
  }

  async remove(...keys: string[]) {
    for (const key of keys) this.memory.delete(key)
    if (!isLasting()) return
    const { database } = await this.open()
    const target = store(database, VALUES, 'readwrite')
    for (const key of keys) target.delete(key)
    await finished(target.transaction)
  }

  private open() {
    this.opened ??= openDatabase().catch((error) => {
      this.opened = undefined
      throw error
    })
    return this.opened
  }
}

const isLasting = () => typeof indexedDB !== 'undefined' && crypto.subtle !== undefined

async function openDatabase() {
  const request = indexedDB.open(DATABASE, 1)
  request.onupgradeneeded = () => {
    request.result.createObjectStore(VALUES)
    request.result.createObjectStore(KEYS)
  }
  const database = await done(request)
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ])
  // Two pages may open the store for the first time at once: the key that was stored first holds for both.
  const keys = store(database, KEYS, 'readwrite')
  const key = (await done<CryptoKey | undefined>(keys.get('aes'))) ?? made
  if (key === made) keys.put(made, 'aes')
  await finished(keys.transaction)
  return { database, key }
}

const store = (database: IDBDatabase, name: string, mode: IDBTransactionMode) =>
  database.transaction(name, mode).objectStore(name)

const done = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

const finished = (transaction: IDBTransaction) =>
  new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve()
    transaction.onabort = () => reject(transaction.error)
  })

export const secureStore = new SecureStore()
