import { expect, it, vi } from 'vitest'
import { PhoneLine } from './phoneLine'

it('belongs to one call or meeting, until that one ends', () => {
  const line = new PhoneLine()
  const [one, other] = [new AbortController(), new AbortController()]
  expect([line.take(one.signal), line.take(other.signal)]).toEqual([true, false])
  other.abort()
  expect(line.busy).toBe(true)
  one.abort()
  expect([line.busy, line.take(one.signal)]).toEqual([false, false])
})

it('knows what is recorded in another tab, also if that one crashes', async () => {
  // Locks as browsers have them: whoever asks waits until the former owner has gone.
  const held = new Map<string, Promise<unknown>>()
  const request = async (name: string, use: () => Promise<unknown>) => {
    await held.get(name)
    const isOver = Promise.resolve(use())
    held.set(name, isOver)
    return isOver
  }
  vi.stubGlobal('navigator', { locks: { request } })
  // Tests of other files run in the same process, and would hear this too.
  class Channel extends BroadcastChannel {
    constructor(name: string) {
      super(`${name} in this test`)
    }
  }
  vi.stubGlobal('BroadcastChannel', Channel)
  const [here, there] = [new PhoneLine(), new PhoneLine()]
  const message = new AbortController()
  there.record(message.signal)
  await vi.waitUntil(() => here.isRecording)
  expect([here.busy, here.isFree]).toEqual([false, false])
  message.abort()
  await vi.waitUntil(() => here.isFree)
})
