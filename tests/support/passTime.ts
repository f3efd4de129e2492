import { expect } from 'vitest'
import type { Journey } from './journey'

/** Lets time pass until this is so: for what comes by itself, after nobody knows how many seconds. */
export const passTimeUntil = (moveClock: Journey['moveClock'], isSo: () => Promise<boolean>) =>
  expect
    .poll(async () => {
      await moveClock(1000)
      return isSo()
    })
    .toBe(true)
