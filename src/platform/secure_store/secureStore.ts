import { delMany, get, update } from 'idb-keyval'
import { withRoom } from '../files/withRoom'
import { preferences } from '../preferences/preferences'
import { steadyStore } from '../state/steadyStore'

/** The name under which the key lies in the database. No caller may use it for a value. */
const SECRET = 'the key of the store'

/** A sealed value as JSON can hold it. */
interface Sealed {
  iv: number[]
  data: number[]
}

/** Says that there is no value, whatever an earlier version has left in the database. */
const NOTHING: Sealed = { iv: [], data: [] }

const sealedValues = {
  get: (key: string) => preferences.get<Sealed>(`sealed.${key}`),
  set: (key: string, value: Sealed) => preferences.set(`sealed.${key}`, value),
}

/**
 * The store for tokens and other secrets. They lie among the preferences, which have room on a full phone too,
 * encrypted with a key that the browser's database holds and never gives out. Where there is no such key (plain http
 * from another machine has no encryption, the database may be refused) they last as long as the page, rather than lie
 * about in the clear or fail.
 */
class SecureStore {
  /** What couldn't be sealed. */
  private readonly memory = new Map<string, string>()
  private readonly database = steadyStore('secure_store', 'values')
  private secret?: Promise<CryptoKey>

  /**
   * Answers null for what isn't there. Fails where nobody can say whether it is: whoever took that for nothing would
   * write over what the user has kept.
   */
  async read(key: string): Promise<string | null> {
    const value = this.memory.get(key)
    if (value !== undefined || !canSeal()) return value ?? null
    if (!sealedValues.get(key)) await this.fetchFormer(key)
    return this.unseal(sealedValues.get(key) ?? NOTHING)
  }

  /** Writes all values, or none if one can't be sealed. */
  async write(values: Record<string, string>) {
    const entries = Object.entries(values)
    try {
      await this.replace(
        await Promise.all(entries.map(async ([key, value]) => [key, await this.seal(value)] as const)),
      )
    } catch (error) {
      if (canSeal()) console.warn('These secrets last only as long as the page:', error)
      // What was there before mustn't come back after them.
      await this.remove(...Object.keys(values))
      for (const [key, value] of entries) this.memory.set(key, value)
    }
  }

  remove(...keys: string[]) {
    return this.replace(keys.map((key) => [key, NOTHING]))
  }

  /** For tests without a database: nothing is left of what lasts as long as the page. */
  clear() {
    this.memory.clear()
  }

  private async replace(values: (readonly [string, Sealed])[]) {
    for (const [key, value] of values) {
      this.memory.delete(key)
      sealedValues.set(key, value)
    }
    try {
      // What an earlier version has left there isn't read any more. This also takes the moment after which other tabs
      // of Firefox read the new values: they ask as soon as it is over, and an old token would sign their user out.
      await delMany(
        values.map(([key]) => key),
        this.database,
      )
    } catch {
      // A full phone may not even let go.
    }
  }

  /** Earlier versions kept the values in the database. */
  private async fetchFormer(key: string) {
    const former = await get<{ iv: Uint8Array; data: ArrayBuffer }>(key, this.database)
    // Somebody may have written meanwhile.
    if (sealedValues.get(key)) return
    sealedValues.set(key, former ? { iv: [...former.iv], data: [...new Uint8Array(former.data)] } : NOTHING)
  }

  private async seal(value: string): Promise<Sealed> {
    const secret = await this.getSecret()
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, secret, new TextEncoder().encode(value))
    return { iv: [...iv], data: [...new Uint8Array(data)] }
  }

  private async unseal({ iv, data }: Sealed): Promise<string | null> {
    if (data.length === 0) return null
    const secret = await this.getSecret()
    return crypto.subtle
      .decrypt({ name: 'AES-GCM', iv: Uint8Array.from(iv) }, secret, Uint8Array.from(data))
      .then(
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
    const known = await get<CryptoKey>(SECRET, this.database)
    if (known) return known
    const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    // Another page may have made a key meanwhile: all pages use the first one.
    await withRoom(() => update<CryptoKey>(SECRET, (first) => first ?? made, this.database))
    return (await get<CryptoKey>(SECRET, this.database))!
  }
}

const canSeal = () => typeof indexedDB !== 'undefined' && crypto.subtle !== undefined

export const secureStore = new SecureStore()
