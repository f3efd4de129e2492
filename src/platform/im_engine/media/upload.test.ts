import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { upload } from './upload'

/** What becomes of each attempt: how many of ten parts get through, one every ten seconds. */
let attempts: number[] = []
const post = vi.fn(async (_url: string, _file: File, { signal, onUploadProgress }: Options) => {
  const parts = attempts.shift() ?? 0
  for (let loaded = 1; loaded <= parts; loaded++) {
    await new Promise((resolve) => setTimeout(resolve, 10_000))
    signal.throwIfAborted()
    onUploadProgress({ loaded })
  }
  if (parts < 10) throw new Error('The line has broken')
  return { status: 200, data: { url: '/object/film.mp4' } }
})
interface Options {
  signal: AbortSignal
  onUploadProgress(progress: { loaded: number }): void
}
vi.mock('../../files/uploadClient', () => ({ uploadClient: async () => ({ post }) }))

beforeEach(() => {
  vi.useFakeTimers()
  post.mockClear()
})
afterEach(() => vi.useRealTimers())

it.each([
  [
    'goes on after a break however long the way back to that place is',
    [9, 10],
    'http://im/object/film.mp4',
    2,
  ],
  ['gives up when a second attempt gets no further', [9, 9, 10], '10000', 2],
  ['gives up after half a minute without a network', [], '10000', 30],
])('%s', async (_, script, outcome, count) => {
  attempts = [...script]
  const file = new File(['film'], 'film.mp4')
  const life = new AbortController().signal
  const end = upload({ apiAddr: 'http://im/api', token: '', file, life }).catch(({ code }) => code)
  await vi.runAllTimersAsync()
  expect(await end).toBe(outcome)
  expect(post).toHaveBeenCalledTimes(count)
})
