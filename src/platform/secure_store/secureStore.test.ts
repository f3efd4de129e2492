import 'fake-indexeddb/auto'
import { fillPhone } from '@tests/fillPhone'
import { clear, createStore, get, set } from 'idb-keyval'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'

const SECRET = 'the key of the store'
const database = createStore('secure_store', 'values')
let storage: Map<string, string>

beforeEach(() => {
  storage = new Map()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => storage.get(key) ?? null,
    setItem: (key: string, text: string) => storage.set(key, text),
    removeItem: (key: string) => storage.delete(key),
  })
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

/** A page that opens, perhaps after others. */
const open = async () => {
  vi.resetModules()
  return (await import('./secureStore')).secureStore
}

/** What earlier versions did: they kept the values in the database, and on a full phone where they lie now. */
const former = {
  async write(key: string, value: string) {
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const secret = (await get<CryptoKey>(SECRET, database))!
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, secret, new TextEncoder().encode(value))
    await set(key, { iv, data }, database)
    storage.delete(`sealed.${key}`)
  },
  async read(key: string) {
    const kept = JSON.parse(storage.get(`sealed.${key}`) ?? 'null') ?? (await get(key, database))
    const algorithm = { name: 'AES-GCM', iv: Uint8Array.from(kept.iv) }
    const secret = (await get<CryptoKey>(SECRET, database))!
    const text = await crypto.subtle
      .decrypt(algorithm, secret, Uint8Array.from(kept.data))
      .catch(() => undefined)
    return text ? new TextDecoder().decode(text) : null
  },
}

it('keeps secrets that only it can read', async () => {
  const first = await open()
  await first.write({ auth_token: 'secret-1', refresh_token: 'secret-2' })
  await first.remove('refresh_token')
  const second = await open()
  expect(await second.read('auth_token')).toBe('secret-1')
  expect(await second.read('refresh_token')).toBe(null)
  expect([...storage.values()].join()).not.toContain('secret')
  const key = (await get<CryptoKey>(SECRET, database))!
  await expect(crypto.subtle.exportKey('raw', key)).rejects.toThrow()
})

it('goes on with what an earlier version has kept, and that one with what is new', async () => {
  await (await open()).write({ auth_token: 'secret-1' })
  await former.write('im_token', 'secret-2')
  await former.write('auth_token', 'secret-3')
  const again = await open()
  expect(await again.read('auth_token')).toBe('secret-3')
  await again.write({ auth_token: 'secret-4' })
  // Removed while somebody is still reading it.
  await Promise.all([again.read('im_token'), again.remove('im_token')])
  expect([await former.read('auth_token'), await former.read('im_token')]).toEqual(['secret-4', null])
})

it('brings nothing back that was replaced or removed while the phone had no room', async () => {
  await (await open()).write({ auth_token: 'secret-1' })
  await former.write('auth_token', 'secret-1')
  await former.write('im_token', 'secret-2')
  fillPhone('secure_store', () => true)
  vi.spyOn(IDBObjectStore.prototype, 'delete').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  const full = await open()
  await full.write({ auth_token: 'secret-3' })
  await full.remove('im_token')
  const next = await open()
  expect([await next.read('auth_token'), await next.read('im_token')]).toEqual(['secret-3', null])
})

it('goes on over a new connection where the phone has cut the old one', async () => {
  const secureStore = await open()
  vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementationOnce(() => {
    throw new DOMException('The database connection is closing', 'InvalidStateError')
  })
  await secureStore.write({ auth_token: 'secret-1' })
  expect(await (await open()).read('auth_token')).toBe('secret-1')
})

it('forgets nothing while the phone’s database can’t be read, and takes nothing for missing', async () => {
  const secureStore = await open()
  await secureStore.write({ auth_token: 'secret-1', im_token: 'secret-2' })
  expect(await secureStore.read('refresh_token')).toBe(null)
  const failing = vi.spyOn(IDBObjectStore.prototype, 'get').mockImplementation(() => {
    throw new DOMException('Internal error', 'UnknownError')
  })
  expect(await secureStore.read('auth_token')).toBe('secret-1')
  expect(await secureStore.read('refresh_token')).toBe(null)
  await expect(secureStore.read('not yet seen')).rejects.toThrow('Internal error')
  const next = await open()
  await expect(next.read('auth_token')).rejects.toThrow('Internal error')
  await next.write({ im_token: 'secret-3' })
  failing.mockRestore()
  expect([await next.read('auth_token'), await next.read('im_token')]).toEqual(['secret-1', 'secret-3'])
  // That one couldn't be sealed. What it has replaced is gone too.
  expect(await (await open()).read('im_token')).toBe(null)
})

it('has one key for two pages that begin at the same time', async () => {
  await clear(database)
  const [first, second] = [await open(), await open()]
  const generateKey = crypto.subtle.generateKey.bind(crypto.subtle)
  vi.spyOn(crypto.subtle, 'generateKey').mockImplementationOnce(async (...wanted) => {
    await second.write({ im_token: 'secret-2' })
    return generateKey(...wanted)
  })
  await first.write({ auth_token: 'secret-1' })
  const next = await open()
  expect([await next.read('auth_token'), await next.read('im_token')]).toEqual(['secret-1', 'secret-2'])
})

const refused = {
  open() {
    throw new DOMException('site data is blocked', 'SecurityError')
  },
}

it.each([
  ['nothing can be encrypted', () => vi.stubGlobal('crypto', {})],
  ['the browser refuses its database', () => vi.stubGlobal('indexedDB', refused)],
])('keeps them for the page alone where %s', async (_, arrange) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  arrange()
  const secureStore = await open()
  await secureStore.write({ im_token: 'secret-1', auth_token: 'secret-2' })
  await secureStore.remove('auth_token')
  expect([await secureStore.read('im_token'), await secureStore.read('auth_token')]).toEqual([
    'secret-1',
    null,
  ])
  expect([...storage.values()].join()).not.toContain('secret')
})
