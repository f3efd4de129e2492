import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Clock } from './Clock'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('runs long timers only when a test moves it, however late it gets', () => {
  const clock = new Clock()
  const happened: string[] = []
  const after = (ms: number, what: string) => clock.after(ms, () => happened.push(what))
  after(5000, 'set before')
  clock.waitToBeMoved()
  after(2000, 'late')
  after(100, 'soon')
  vi.advanceTimersByTime(3600_000)
  expect(happened).toEqual(['soon'])
  clock.move(4999)
  expect(happened).toEqual(['soon', 'late'])
  clock.move(1)
  expect(happened).toEqual(['soon', 'late', 'set before'])
})

it('loses none of the time that passes while it is moved', () => {
  const clock = new Clock()
  const before = clock.now()
  clock.after(500, () => vi.setSystemTime(Date.now() + 5))
  clock.move(1000)
  expect(clock.now() - before).toBe(1005)
})
