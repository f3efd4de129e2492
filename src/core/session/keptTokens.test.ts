import { afterEach, expect, it, vi } from 'vitest'
import { oneTabAtATime } from './keptTokens'

afterEach(() => vi.unstubAllGlobals())

it.each([
  ['has locks', { request: (_: string, work: () => Promise<unknown>) => work() }],
  ['refuses them', { request: () => Promise.reject(new DOMException('', 'SecurityError')) }],
  ['has none', undefined],
])('spends a token once where the browser %s', async (_, locks) => {
  vi.stubGlobal('navigator', { locks })
  const spend = vi.fn(async () => 'new token')
  expect(await oneTabAtATime('tokens', spend)).toBe('new token')
  expect(spend).toHaveBeenCalledOnce()
  const fail = vi.fn(() => Promise.reject(new Error('no network')))
  await expect(oneTabAtATime('tokens', fail)).rejects.toThrow('no network')
  expect(fail).toHaveBeenCalledOnce()
})
