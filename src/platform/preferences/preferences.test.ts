import { afterEach, expect, it, vi } from 'vitest'
import * as z from 'zod/mini'
import { preferences } from './preferences'

afterEach(() => vi.unstubAllGlobals())

it('keeps for the page what the phone can’t keep, and nothing older comes back after it', () => {
  const kept = new Map([['mode', '"dark"']])
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    removeItem: (key: string) => kept.delete(key),
    setItem: () => {
      throw new DOMException('full', 'QuotaExceededError')
    },
  })
  expect(preferences.get('mode')).toBe('dark')
  preferences.set('mode', 'light')
  expect(preferences.get('mode')).toBe('light')
  expect(kept.size).toBe(0)
  preferences.remove('mode')
  expect(preferences.get('mode')).toBeUndefined()
})

it('takes only what has the wanted shape', () => {
  const words = z.array(z.string())
  preferences.set('words', ['伞'])
  expect(preferences.read('words', words)).toEqual(['伞'])
  preferences.set('words', { 0: '伞' })
  expect(preferences.read('words', words)).toBeUndefined()
})
