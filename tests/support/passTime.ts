import { expect } from 'vitest'
import type { Journey } from './journey'

/** Moves the clock step by step until this is true. For changes that happen by themselves after an unknown time. */
export const passTimeUntil = (moveClock: Journey['moveClock'], isSo: () => Promise<boolean>) =>
  expect
    .poll(async () => {
      await moveClock(1000)
      return isSo()
    })
    .toBe(true)
