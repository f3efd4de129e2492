import { expect, it, vi } from 'vitest'
import { connectivity } from './connectivity'
import { pauseForNetwork } from './pauseForNetwork'

vi.useFakeTimers()

it('waits its time, unless the phone comes to another network', async () => {
  const ended = vi.fn()
  void pauseForNetwork(1000, new AbortController().signal).then(ended)
  connectivity.type = 'none'
  await vi.advanceTimersByTimeAsync(999)
  expect(ended).not.toBeCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(ended).toBeCalledTimes(1)

  void pauseForNetwork(1000, new AbortController().signal).then(ended)
  connectivity.type = 'mobile'
  await vi.advanceTimersByTimeAsync(0)
  expect(ended).toBeCalledTimes(2)
})
