/*
 * Runs upload against a faked uploadFile and a fake clock, to pin down when it tries again and
 * when it gives up. Each case gives the fake a script of attempts, lets the timers run out, and
 * compares the outcome and the number of attempts.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { uploadFile } from '../../files/uploadFile'
import { upload } from './upload'

/** What becomes of each attempt: how many of ten parts get through, one every ten seconds. */
let attempts: number[] = []
vi.mock('../../files/uploadFile', () => ({
  uploadFile: vi.fn<typeof uploadFile>(async (_url, _file, { signal, onProgress }) => {
    // An attempt beyond the end of the script sends nothing and fails at once.
    const parts = attempts.shift() ?? 0
    for (let sent = 1; sent <= parts; sent++) {
      await new Promise((resolve) => setTimeout(resolve, 10_000))
      signal.throwIfAborted()
      onProgress(sent)
    }
    if (parts < 10) throw new Error('The line has broken')
    return { status: 200, text: '{"url":"/object/film.mp4"}' }
  }),
}))

beforeEach(() => {
  vi.useFakeTimers()
  vi.mocked(uploadFile).mockClear()
})
afterEach(() => vi.useRealTimers())

// In the second case part nine first arrives after 90 s and the second attempt breaks at 181 s: 91
// s without a gain, more than the 30 s allowed.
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
  const session = { apiAddr: 'http://im/api', token: '', doubt() {} }
  const life = new AbortController().signal
  const end = upload({ session, file, life }).catch(({ code }) => code)
  await vi.runAllTimersAsync()
  expect(await end).toBe(outcome)
  expect(uploadFile).toHaveBeenCalledTimes(count)
})
