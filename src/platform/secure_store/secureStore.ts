import { get, promisifyRequest, update } from 'idb-keyval'
import { withRoom } from '../files/withRoom'
import { preferences } from '../preferences/preferences'
import { isOutOfRoom } from '../state/isOutOfRoom'
import { steadyStore } from '../state/steadyStore'

/** The name under which the store's own key lies. No caller may use it for a value. */
const SECRET = 'the key of the store'

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

/** Sealed values that the database has no room for. Browsers have other room for such short texts. */
const overflow = {
  get(key: string): Sealed | undefined {
    const kept = preferences.get<{ iv: number[]; data: number[] }>(`sealed.${key}`)
    return kept && { iv: Uint8Array.from(kept.iv), data: Uint8Array.from(kept.data).buffer }
  },
  set(key: string, { iv, data }: Sealed) {
    preferences.set(`sealed.${key}`, { iv: [...iv], data: [...new Uint8Array(data)] })
  },
  remove(key: string) {
    preferences.remove(`sealed.${key}`)
  },
}

/**
 * The store for tokens and other secrets. Values lie in the browser's database, encrypted with a key that the browser
 * holds and never gives out. Where that isn't to be had (plain http from another machine has no encryption, storage may
 * be full or refused) the values last as long as the page, rather than lie about in the clear or fail. While the
 * database can't be read, which happens on phones that come back to the application, a value is what this page has seen
 * of it last.
 */
class SecureStore {
  /** What the database has yet to take: values, and null for what is to be removed. */
  private readonly memory = new Map<string, string | null>()
  /** The values in the database, as far as this page has read or written them. */
  private readonly seen = new Map<string, string | null>()
  private readonly store = steadyStore('secure_store', 'values')
  private secret?: Promise<CryptoKey>

  /**
   * Answers null for what isn't there. Fails where nobody can say whether it is: whoever took that for nothing would
   * write over what the user has kept.
   */
  async read(key: string): Promise<string | null> {
    const value = this.memory.get(key)
    if (value !== undefined || !canSeal()) return value ?? null
    try {
      const stored = await this.unseal(key)
      this.seen.set(key, stored)
      return stored
    } catch (error) {
      console.warn('Reading the secure store:', error)
      const seen = this.seen.get(key)
      if (seen === undefined) throw error
      return seen
    }
  }

  /** Writes all values, or none if one can't be written. */
  write(values: Record<string, string>) {
    return this.keep(Object.entries(values))
  }

  remove(...keys: string[]) {
    return this.keep(keys.map((key) => [key, null]))
  }

  /** For tests without a database: nothing is left of what lasts as long as the page. */
  clear() {
    this.memory.clear()
    this.seen.clear()
  }

  private async keep(entries: [string, string | null][]) {
    for (const [key, value] of entries) this.memory.set(key, value)
    if (!canSeal()) return
    try {
      await this.put(
        await Promise.all(
          entries.map(async ([key, value]) => [key, value === null ? null : await this.seal(value)] as const),
        ),
      )
      for (const [key, value] of entries) {
        this.seen.set(key, value)
        if (this.memory.get(key) === value) this.memory.delete(key)
      }
    } catch (error) {
      console.warn('This change of secrets lasts only as long as the page:', error)
    }
  }

  private async put(values: (readonly [string, Sealed | null])[]) {
    const write = () =>
      this.store('readwrite', (table) => {
        for (const [key, value] of values) {
          if (value) table.put(value, key)
          else table.delete(key)
        }
        return promisifyRequest(table.transaction)
      })
    try {
      await withRoom(write)
      for (const [key] of values) overflow.remove(key)
    } catch (error) {
      if (!isOutOfRoom(error)) throw error
      for (const [key, value] of values) {
        if (value) overflow.set(key, value)
        else overflow.remove(key)
      }
    }
  }

  private async seal(value: string): Promise<Sealed> {
    const secret = await this.getSecret()
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, secret, new TextEncoder().encode(value))
    return { iv, data }
  }

  private async unseal(key: string): Promise<string | null> {
    const value = overflow.get(key) ?? (await get<Sealed>(key, this.store))
    if (!value) return null
    const secret = await this.getSecret()
    const { iv, data } = value
    return crypto.subtle.decrypt({ name: 'AES-GCM', iv }, secret, data).then(
      (text) => new TextDecoder().decode(text),
      // Sealed with a key that the browser has lost: nobody will ever read it.
      () => null,
    )
  }

  private getSecret(): Promise<CryptoKey> {
    this.secret ??= this.loadSecret().catch((error) => {
      this.secret = undefined
      throw error
    })
    return this.secret
  }

  private async loadSecret() {
    const known = await get<CryptoKey>(SECRET, this.store)
    if (known) return known
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    // Another page may have made a key meanwhile: all pages use the first one.
    await update<CryptoKey>(SECRET, (first) => first ?? made, this.store)
    return (await get<CryptoKey>(SECRET, this.store))!
  }
}

const canSeal = () => typeof indexedDB !== 'undefined' && crypto.subtle !== undefined

export const secureStore = new SecureStore()
