/*
 * Drives Loaded with requests that the test answers or fails by hand, so that their order is under
 * control. record() collects each request's options with its answer and fail functions, and hands
 * out the controller that closes the page. The tests cover the kept value, overtaken answers,
 * closing and retries.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { connectivity } from '@/platform/connectivity/connectivity'
import { Loaded, type LoadOptions } from './Loaded'
import { retries } from './retries'

/** A record whose requests are answered by hand, in any order. */
function record() {
  const requests: (LoadOptions & { answer(value: string): void; fail(): void })[] = []
  const page = new AbortController()
  const loaded = new Loaded<string>((options) => {
    return new Promise<string>((answer, reject) => {
      requests.push({ ...options, answer, fail: () => reject(new Error('offline')) })
    })
  }, page.signal)
  return { loaded, requests, page }
}
/**
 * The timer fires after the pending promise callbacks have run, so the record has dealt with the
 * answer by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))

// void keeps the spy from being returned: Vitest would call a returned function as cleanup.
beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue())

it('is on its way, there or failed, and keeps what it has', async () => {
  const { loaded, requests } = record()
  const first = loaded.reload()
  requests[0]!.fail()
  expect(await first).toBe(false)
  expect([loaded.value, loaded.failure]).toEqual([null, new Error('offline')])

  const second = loaded.reload()
  expect(loaded.failure).toBe(null)
  requests[1]!.answer('there')
  expect(await second).toBe(true)

  void loaded.reload()
  requests[2]!.fail()
  await settled()
  expect([loaded.value, loaded.failure]).toEqual(['there', new Error('offline')])
  // An empty page tells of its failure itself.
  void loaded.renew()
  // The third is a reload with a value already there, so it alone isn't quiet; renew stays quiet
  // even then.
  expect(requests.map(({ quiet }) => quiet)).toEqual([true, true, false, true])
})

it.each([
  ['an older answer comes last', [1, 0], 'answer'],
  ['an older answer comes first', [0, 1], 'answer'],
  ['an older request fails last', [1, 0], 'fail'],
] as const)('shows the newest when %s', async (_, order, end) => {
  const { loaded, requests } = record()
  void loaded.reload()
  void loaded.reload()
  // Request 0 is the older: with order [1, 0] 'new' is in place before 'old' or the failure comes,
  // which must change nothing.
  for (const which of order) requests[which]![which === 0 ? end : 'answer'](which === 0 ? 'old' : 'new')
  await settled()
  expect([loaded.value, loaded.failure]).toEqual(['new', null])
})

it('takes nothing that comes after the page has closed or another record is wanted', async () => {
  const { loaded, requests, page } = record()
  void loaded.reload()
  loaded.clear()
  requests[0]!.answer('of the former')
  await settled()
  void loaded.reload()
  page.abort()
  expect(requests[1]!.signal.aborted).toBe(true)
  requests[1]!.fail()
  await settled()
  expect([loaded.value, loaded.failure]).toEqual([null, null])
})

it('tries again after a login and when the network is back, as long as the page is open', async () => {
  const { loaded, requests, page } = record()
  const failNext = async () => {
    requests.at(-1)!.fail()
    await settled()
  }
  void loaded.reload()
  retries.tell()
  // A request still under way isn't doubled; the count grows only after it has failed.
  expect(requests.length).toBe(1)
  await failNext()
  retries.tell()
  expect(requests.length).toBe(2)
  await failNext()
  connectivity.type = 'none'
  connectivity.type = 'wifi'
  expect(requests.length).toBe(3)
  await failNext()
  page.abort()
  retries.tell()
  // The last request failed too, yet with the page closed the count stays at 3.
  expect(requests.length).toBe(3)
})
