import { expect, it } from 'vitest'
import { AnswerCache } from './AnswerCache'
import { HttpFailure } from './HttpFailure'

const answer = (status: number, text: string, headers = {}) => ({
  status,
  text,
  headers: new Headers(headers),
})
const soon = new Date(Date.now() + 60_000).toUTCString()
const older = new Date(0).toUTCString()

it.each<[Record<string, string>, object | 'is not asked again']>([
  [{ 'cache-control': 'private, max-age=60' }, 'is not asked again'],
  [{ expires: soon }, 'is not asked again'],
  [{ 'cache-control': 'max-age=60', age: '60', etag: '"1"' }, { 'If-None-Match': '"1"' }],
  [{ 'cache-control': 'no-cache, max-age=60', 'last-modified': older }, { 'If-Modified-Since': older }],
  [{ 'cache-control': 'no-store, max-age=60', etag: '"1"' }, {}],
  [{ 'cache-control': 'max-age=60', 'content-type': 'text/html' }, {}],
  [{ expires: '0' }, {}],
  [{}, {}],
])('after an answer with %j the server %j', async (headers, asked) => {
  const cache = new AnswerCache()
  await cache.get('a', async () => answer(200, 'older', headers))
  let conditions: object | 'is not asked again' = 'is not asked again'
  await cache.get('a', async (given) => {
    conditions = given
    return answer(200, 'newer')
  })
  expect(conditions).toEqual(asked)
})

it('serves the older answer when it still holds, and when the server fails or is out of reach', async () => {
  const cache = new AnswerCache()
  const get = async (ask: () => Promise<ReturnType<typeof answer>>) => (await cache.get('a', ask)).text
  const fail = (kind: 'unreachable' | 'cancelled') => () => Promise.reject(new HttpFailure(kind, 3, ''))
  await expect(get(fail('unreachable'))).rejects.toThrow()
  await get(async () => answer(200, 'older', { etag: '"1"' }))
  expect(await get(fail('unreachable'))).toBe('older')
  await expect(get(fail('cancelled'))).rejects.toThrow()
  expect(await get(async () => answer(500, 'broken'))).toBe('older')
  expect(await get(async () => answer(304, '', { 'cache-control': 'max-age=60' }))).toBe('older')
  expect(await get(async () => answer(200, 'newer'))).toBe('older')
})
