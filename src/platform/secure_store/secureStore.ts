import { createStore, delMany, get, setMany, type UseStore, update } from 'idb-keyval'

/** The name under which the store's own key lies. No caller may use it for a value. */
const SECRET = 'the key of the store'

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

/**
 * The store for tokens and other secrets. Values lie in the browser's database, encrypted with a key that the
 * browser holds and never gives out. Where that isn't to be had (plain http from another machine has no encryption,
 * storage may be full or refused) the values last as long as the page, rather than lie about in the clear or fail. While
 * the database can't be read, which happens on phones that come back to the application, a value is what this page has
 * seen of it last: nobody loses his login or his cart by that.
 */
class SecureStore {
  private readonly memory = new Map<string, string>()
  /** The values in the database, as far as this page has read or written them. */
  private readonly seen = new Map<string, string | null>()
  private store?: UseStore
  private secret?: Promise<CryptoKey>

  async read(key: string): Promise<string | null> {
    const value = this.memory.get(key)
    if (value !== undefined || !canSeal()) return value ?? null
    try {
      const stored = await this.unseal(key)
      this.seen.set(key, stored)
      return stored
    } catch (error) {
      console.warn('Reading the secure store:', error)
      return this.seen.get(key) ?? null
    }
  }

  /** Writes all values, or none if one can't be written. */
  async write(values: Record<string, string>) {
    const entries = Object.entries(values)
    for (const [key, value] of entries) this.memory.set(key, value)
    if (!canSeal()) return
    try {
      await this.seal(entries)
      for (const [key, value] of entries) {
        this.seen.set(key, value)
        if (this.memory.get(key) === value) this.memory.delete(key)
      }
    } catch (error) {
      console.warn('These secrets last only as long as the page:', error)
    }
  }

  async remove(...keys: string[]) {
    for (const key of keys) {
      this.memory.delete(key)
      this.seen.delete(key)
    }
    if (!canSeal()) return
    try {
      await delMany(keys, this.open())
    } catch (error) {
      console.warn('Clearing the secure store:', error)
    }
  }

  /** For tests without a database: nothing is left of what lasts as long as the page. */
  clear() {
    this.memory.clear()
    this.seen.clear()
  }

  private async unseal(key: string): Promise<string | null> {
    const value = await get<Sealed>(key, this.open())
    if (!value) return null
    const { iv, data } = value
    return new TextDecoder().decode(
      await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await this.getSecret(), data),
    )
  }

  private async seal(entries: [string, string][]) {
    const secret = await this.getSecret()
    const seal = async (value: string): Promise<Sealed> => {
      const iv = crypto.getRandomValues(new Uint8Array(12))
      const data = await crypto.subtle.encrypt(
        { name: 'AES-GCM', iv },
        secret,
        new TextEncoder().encode(value),
      )
      return { iv, data }
    }
    const sealed = await Promise.all(
      entries.map(async ([key, value]): Promise<[string, Sealed]> => [key, await seal(value)]),
    )
    await setMany(sealed, this.open())
  }

  private open(): UseStore {
    this.store ??= createStore('secure_store', 'values')
    return this.store
  }

  private getSecret(): Promise<CryptoKey> {
    this.secret ??= this.loadSecret().catch((error) => {
      this.secret = undefined
      throw error
    })
    return this.secret
  }

  private async loadSecret() {
    const known = await get<CryptoKey>(SECRET, this.open())
    if (known) return known
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    // Another page may have made a key meanwhile: all pages use the first one.
    await update<CryptoKey>(SECRET, (first) => first ?? made, this.open())
    return (await get<CryptoKey>(SECRET, this.open()))!
  }
}

const canSeal = () => typeof indexedDB !== 'undefined' && crypto.subtle !== undefined

export const secureStore = new SecureStore()
