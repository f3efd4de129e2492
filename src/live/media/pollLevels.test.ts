import { afterEach, expect, it, vi } from 'vitest'
import { lifecycle } from '@/platform/lifecycle/lifecycle'
import { pollLevels, type Voice } from './pollLevels'

vi.useFakeTimers()
vi.spyOn(Math, 'random').mockReturnValue(0.5)
let life = new AbortController()
afterEach(() => {
  life.abort()
  life = new AbortController()
  lifecycle.isInFront = true
})

const voice = (level = 0): Voice & { level: number; asked: number } => ({
  level,
  asked: 0,
  async readLevel() {
    this.asked++
    return this.level
  },
})

it.each([
  ['the first, even if it is silence', [0], [0]],
  ['a notable change only', [10, 13, 14], [10, 14]],
  ['who begins and ceases to speak', [19, 21, 20], [19, 21, 20]],
  ['nothing while it stays', [60, 61, 60], [60]],
])('tells %s', async (_, levels, told) => {
  const ming = voice()
  const heard: number[] = []
  ming.level = levels[0]!
  void pollLevels(
    () => [['ming', ming]],
    (_, level) => heard.push(level),
    life.signal,
  )
  for (const level of levels) {
    ming.level = level
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(heard).toEqual(told)
})

it('measures the later people less often, and nobody while the application is in the background', async () => {
  const voices = Array.from({ length: 20 }, () => voice())
  void pollLevels(
    () => voices.map((one, at) => [String(at), one]),
    () => {},
    life.signal,
  )
  await vi.advanceTimersByTimeAsync(12 * 500 - 1)
  const asked = () => voices.map((one) => one.asked)
  const once = [12, 12, 12, 12, 6, 6, 6, 6, 6, 3, 3, 3, 3, 3, 3, 3, 2, 2, 2, 2]
  expect(asked()).toEqual(once)
  lifecycle.isInFront = false
  await vi.advanceTimersByTimeAsync(5000)
  expect(asked()).toEqual(once)
})

it('says that somebody is silent who can’t be heard any more, and hears the others when one fails', async () => {
  const [ming, hong] = [voice(90), voice(50)]
  const all = new Map<string, Voice>([
    ['gone', { readLevel: () => Promise.reject(new Error('No connection')) }],
    ['ming', ming],
    ['hong', hong],
  ])
  const heard: [string, number][] = []
  void pollLevels(
    () => [...all],
    (...told) => heard.push(told),
    life.signal,
  )
  await vi.advanceTimersByTimeAsync(100)
  all.delete('ming')
  await vi.advanceTimersByTimeAsync(500)
  all.set('ming', ming)
  await vi.advanceTimersByTimeAsync(500)
  expect(heard).toEqual([
    ['ming', 90],
    ['hong', 50],
    ['ming', 0],
    ['ming', 90],
  ])
})
