import 'fake-indexeddb/auto'
import { fillPhone } from '@tests/fillPhone'
import { createStore, entries } from 'idb-keyval'
import { afterEach, expect, it, vi } from 'vitest'
import { secureStore } from './secureStore'

afterEach(() => vi.unstubAllGlobals())

it('keeps secrets that only it can read', async () => {
  await secureStore.write({ auth_token: 'secret-1', refresh_token: 'secret-2' })
  await secureStore.remove('refresh_token')
  expect(await secureStore.read('auth_token')).toBe('secret-1')
  expect(await secureStore.read('refresh_token')).toBe(null)

  const stored = await entries(createStore('secure_store', 'values'))
  const { data } = stored.find(([key]) => key === 'auth_token')![1]
  expect(new TextDecoder().decode(data)).not.toContain('secret')
  const key = stored.map(([, value]) => value).find((value) => value instanceof CryptoKey)!
  await expect(crypto.subtle.exportKey('raw', key)).rejects.toThrow()
})

it('keeps the newest secrets where the phone has no room, sealed as well', async () => {
  const storage = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => storage.get(key) ?? null,
    setItem: (key: string, text: string) => storage.set(key, text),
    removeItem: (key: string) => storage.delete(key),
  })
  await secureStore.write({ auth_token: 'secret-1' })
  let isFull = true
  fillPhone('secure_store', () => isFull)
  await secureStore.write({ auth_token: 'secret-2' })
  const start = async () => {
    vi.resetModules()
    return (await import('./secureStore')).secureStore
  }
  const second = await start()
  expect(await second.read('auth_token')).toBe('secret-2')
  expect([...storage.values()].join()).not.toContain('secret')
  isFull = false
  await second.write({ auth_token: 'secret-3' })
  expect([await (await start()).read('auth_token'), storage.size]).toEqual(['secret-3', 0])
})

it('goes on over a new connection where the phone has cut the old one', async () => {
  await secureStore.write({ auth_token: 'secret-1' })
  vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementationOnce(() => {
    throw new DOMException('The database connection is closing', 'InvalidStateError')
  })
  expect(await secureStore.read('auth_token')).toBe('secret-1')
})

it('forgets nothing while the phone’s database can’t be read, and takes nothing for missing', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await secureStore.write({ auth_token: 'secret-1', im_token: 'secret-2' })
  await secureStore.remove('im_token')
  const failing = vi.spyOn(IDBObjectStore.prototype, 'get').mockImplementation(() => {
    throw new DOMException('Internal error', 'UnknownError')
  })
  expect(await secureStore.read('auth_token')).toBe('secret-1')
  expect(await secureStore.read('im_token')).toBe(null)
  await expect(secureStore.read('not yet seen')).rejects.toThrow('Internal error')
  failing.mockRestore()
  expect(await secureStore.read('auth_token')).toBe('secret-1')
})

it('keeps them for the page alone where nothing can be encrypted', async () => {
  vi.stubGlobal('crypto', {})
  await secureStore.write({ im_token: 'secret-3' })
  expect(await secureStore.read('im_token')).toBe('secret-3')
  const stored = await entries(createStore('secure_store', 'values'))
  expect(stored.map(([key]) => key)).not.toContain('im_token')
})

it('keeps them for the page alone where the browser refuses its database', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.stubGlobal('indexedDB', {
    open() {
      throw new DOMException('site data is blocked', 'SecurityError')
    },
  })
  vi.resetModules()
  const { secureStore } = await import('./secureStore')
  await secureStore.write({ im_token: 'secret-4' })
  expect(await secureStore.read('im_token')).toBe('secret-4')
  await secureStore.remove('im_token')
  expect(await secureStore.read('im_token')).toBe(null)
})
