import { expect, it, vi } from 'vitest'
import { float, floats } from './floats'
import { nav } from './Navigator'

it('floats as long as its owner lives, and holds the back key meanwhile', () => {
  const owner = new AbortController()
  const onBack = vi.fn()
  float('来电', { signal: owner.signal, aboveDialogs: true, onBack })
  expect(floats.shown).toMatchObject([{ view: '来电', aboveDialogs: true }])
  expect(nav.userBack()).toBe(false)
  expect(onBack).toHaveBeenCalledOnce()

  owner.abort()
  expect(floats.shown).toEqual([])
  expect(nav.holds).toEqual([])
  float('来电', { signal: owner.signal })
  expect(floats.shown).toEqual([])
})
