import { expect, it } from 'vitest'
import { Newest } from './Newest'

const after = <T>(ms: number, outcome: () => T) =>
  new Promise<T>((resolve, reject) =>
    setTimeout(() => {
      try {
        resolve(outcome())
      } catch (error) {
        reject(error)
      }
    }, ms),
  )
const fail = (): string => {
  throw new Error('offline')
}

it('answers the newest load alone, whatever comes last', async () => {
  const newest = new Newest()
  const loads = [after(0, () => 'old'), after(0, fail), after(20, () => 'old'), after(10, () => 'new')]
  expect(await Promise.all(loads.map((load) => newest.of(load)))).toEqual([
    undefined,
    undefined,
    undefined,
    'new',
  ])

  await expect(newest.of(after(0, fail))).rejects.toThrow('offline')
  const dropped = newest.of(after(0, () => 'late'))
  newest.drop()
  expect(await dropped).toBe(undefined)
})
