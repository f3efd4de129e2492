import { autorun } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { lifecycle } from '../lifecycle/lifecycle'
import { clock } from './clock'

beforeEach(() => void vi.useFakeTimers({ now: 500_300 }))
afterEach(() => void vi.useRealTimers())

it('ticks while somebody looks, and is right after the application slept', () => {
  const seen: number[] = []
  const stop = autorun(() => seen.push(clock.now))
  vi.advanceTimersByTime(2000)
  vi.setSystemTime(4_000_900)
  vi.advanceTimersByTime(1000)
  stop()
  expect(seen).toEqual([500_000, 501_000, 502_000, 4_001_000])
  expect(vi.getTimerCount()).toBe(0)
})

it('runs what waits for a deadline once, and nothing for one that has passed', () => {
  const ran: string[] = []
  clock.at(499_000, () => ran.push('past'))
  clock.at(503_500, () => ran.push('soon'))
  const callOff = clock.at(503_000, () => ran.push('called off'))
  vi.advanceTimersByTime(1000)
  callOff()
  expect(ran).toEqual([])
  vi.advanceTimersByTime(5000)
  expect(ran).toEqual(['soon'])
  expect(vi.getTimerCount()).toBe(0)
})

it('tells a new day at midnight, or when the phone has woken after it, and nothing before', () => {
  const midnight = new Date(2026, 2, 19).getTime()
  vi.setSystemTime(midnight - 1800_000)
  const days: number[] = []
  const stop = autorun(() => days.push(new Date(clock.today).getDate()))
  expect(vi.getTimerCount()).toBe(1)
  vi.advanceTimersToNextTimer()
  expect([Date.now() - midnight, days]).toEqual([0, [18, 19]])
  vi.setSystemTime(midnight + 30 * 3600_000)
  lifecycle.isInFront = false
  lifecycle.isInFront = true
  stop()
  expect([days, vi.getTimerCount()]).toEqual([[18, 19, 20], 0])
})

it('wakes who waits for a moment weeks ahead now and then, not every second', () => {
  const week = 7 * 24 * 3600_000
  const seen: boolean[] = []
  const stop = autorun(() => seen.push(clock.hasPassed(500_300 + 4 * week)))
  vi.advanceTimersToNextTimer()
  expect(Date.now()).toBeGreaterThan(4_000_000)
  vi.advanceTimersByTime(4 * week)
  stop()
  expect([seen[0], seen.at(-1), clock.hasPassed(Number.NaN)]).toEqual([false, true, false])
  expect(vi.getTimerCount()).toBe(0)
})
