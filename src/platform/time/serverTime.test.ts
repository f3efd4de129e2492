import { afterEach, beforeEach, expect, it, vi } from 'vitest'

const HOUR_MS = 3600_000

/** A page that opens, perhaps after others. */
const open = async () => {
  vi.resetModules()
  return (await import('./serverTime')).serverTime
}

beforeEach(() => void vi.useFakeTimers({ now: 1000_000 }))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it.each([
  ['a phone that is behind', HOUR_MS, 0, HOUR_MS],
  ['a phone that is ahead', -HOUR_MS, 0, -HOUR_MS],
  ['an answer that was on its way for long', -9000, 10_000, 0],
  ['a server that names only the second', -999, 0, 0],
  ['an answer without a time', Number.NaN, 0, 0],
])('has the right time after %s', async (_, told, took, ahead) => {
  const serverTime = await open()
  serverTime.learn(Date.now() + told, Date.now() - took)
  expect(serverTime.now - Date.now()).toBe(ahead)
})

it('knows it before any server has answered the next page', async () => {
  const storage = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => storage.get(key) ?? null,
    setItem: (key: string, text: string) => storage.set(key, text),
    removeItem: (key: string) => storage.delete(key),
  })
  const first = await open()
  first.learn(Date.now() + HOUR_MS)
  expect((await open()).now - Date.now()).toBe(HOUR_MS)
})
